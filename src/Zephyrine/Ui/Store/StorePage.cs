namespace Zephyrine;

/// <summary>What lies behind one tab of the store: a list that is told anew whenever something was bought.</summary>
public abstract class StorePage : Component
{
    protected const float Gap = 12;

    readonly Dictionary<object, WareCard> _cards = [];

    protected static PlayerStats Player => GameProfile.GetActiveUserData();

    protected SceneObject Shelf { get; private set; } = null!;
    protected ScrollView List { get; private set; } = null!;

    /// <summary>How many things the player could take right now.</summary>
    public virtual int News => 0;

    /// <param name="top">Units below the upper edge of the sheet; the list reaches down to the lower one.</param>
    public void Build(float top)
    {
        List = Kit.List(Object, new(new(0.5f, 0), Frame.Top, Frame.Middle, new(0, -top / 2), new(WareCard.Width + 16, -top)), new Layout { Gap = new(0, Gap), Top = 12, Bottom = 40, Align = Frame.Top });
        Shelf = List.Content!.Object;
        Furnish();
    }

    /// <summary>Puts up what always stands there, before the first card.</summary>
    protected virtual void Furnish() { }

    public abstract void Refresh();

    /// <summary>The card of a thing, made when it is first told of.</summary>
    protected WareCard Card(object thing)
    {
        if (!_cards.TryGetValue(thing, out var card)) _cards[thing] = card = WareCard.Create(Shelf, thing.ToString()!);
        card.Object.Active = true;
        return card;
    }

    /// <summary>Something was paid for: it rings, and the page tells what is new.</summary>
    protected void Celebrate()
    {
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Refresh();
    }
}

namespace Zephyrine;

/// <summary>Several offers side by side: arrows and swipes lead from one to the next, and with the last one it goes.</summary>
public sealed class UGUIMultipleAlertsHolder : Component
{
    const float ArrowSize = 84;

    Pager _pager = null!;
    SceneObject _previous = null!,
        _next = null!;

    /// <summary>Put the offers into it, and call <see cref="SetupTabs"/>.</summary>
    public SceneObject Content => _pager.Content!.Object;

    public static UGUIMultipleAlertsHolder Create(SceneObject parent, Frame frame)
    {
        var holder = Kit.Node(parent, "Offers", frame).Add<UGUIMultipleAlertsHolder>();
        var view = Kit.Node(holder.Object, "View", Frame.Fill());
        view.Add(new Shade { Tint = Color.Clear });
        view.Add(new Mask());
        var pager = holder._pager = view.Add(
            new Pager
            {
                Content = Kit.Node(view, "Content", Frame.Fill()).Area,
                Selected = holder.ShowWays,
                Selecting = static _ => AudioManager.Instance?.PlayFX(AudioManager.Effects.cardSlide),
            }
        );
        holder._previous = Arrow(Frame.Left, "Back", -1);
        holder._next = Arrow(Frame.Right, "Next", 1);
        return holder;

        SceneObject Arrow(Vector2 side, string icon, int way) =>
            Kit.IconButton(holder.Object, "Button_Wood", Frame.At(side, 0, 0, ArrowSize, ArrowSize), icon, () =>
                pager.Go(pager.Current + way)
            ).Object;
    }

    /// <summary>Shows the arrows: the first offer has none to the left, the last one none to the right.</summary>
    void ShowWays(int offer) => (_previous.Active, _next.Active) = (offer > 0, offer < _pager.Count - 1);

    /// <summary>Call it when the offers have changed.</summary>
    public void SetupTabs() => UpdateElements(_pager.Count);

    /// <summary>Sets the number of offers; without any, the holder disappears.</summary>
    public void UpdateElements(int count)
    {
        if (count < 1)
        {
            Object.Destroy();
            return;
        }
        for (int i = 0; i < _pager.Count; i++)
        {
            var element = Content.Children[i].GetOrAdd<UGUIMultiplePopUpElement>();
            (element.elementIndex, element.multiplePopupHolder) = (i, this);
        }
        _pager.Begin(_pager.Current);
    }

    internal void RemoveCurrent()
    {
        if (_pager.Count > 0)
            Content.Children[_pager.Current].DestroyNow();
        SetupTabs();
    }
}

/// <summary>One of the offers.</summary>
public sealed class UGUIMultiplePopUpElement : Component
{
    public int elementIndex;

    [Live]
    public UGUIMultipleAlertsHolder? multiplePopupHolder;

    /// <summary>Removes the offer that the player sees; the next one takes its place.</summary>
    public void removeElement() => multiplePopupHolder.Live()?.RemoveCurrent();
}

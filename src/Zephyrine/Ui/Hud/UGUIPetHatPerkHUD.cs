/*
 * Listens to the progress events of the pet perk and the hat perk and shows each text on a plate
 * of its own. A plate is visible for ShowTime and then counts as busy for PauseTime more, during
 * which the same text is not shown again. The two popups share the code but keep separate state
 * and timers.
 */
namespace Zephyrine;

/// <summary>Tells for a moment how far the perks of pet and hat have counted.</summary>
public sealed class UGUIPetHatPerkHUD : Component
{
    const float ShowTime = 2,
        PauseTime = 1;

    sealed class Popup
    {
        public required SceneObject Plate;
        public required RemotePicture Wearable;
        public required Label Text;

        /// <summary>On screen, or just gone.</summary>
        public bool IsBusy;
    }

    Popup _pet = null!,
        _hat = null!;

    public static UGUIPetHatPerkHUD Create(SceneObject sheet)
    {
        var self = Kit.Node(sheet, "Perks", Frame.At(Frame.TopLeft, 2, -128, 210, 170)).Add<UGUIPetHatPerkHUD>();
        (self._pet, self._hat) = (Make(self.Object, "Pet", 0), Make(self.Object, "Hat", -84));
        PerkManager.Instance.PetPerk.OnPerkProgress += self.ShowPetStat;
        PerkManager.Instance.HatPerk.OnPerkProgress += self.ShowHatStat;
        return self;
    }

    protected override void Destroyed()
    {
        // The events belong to the shared PerkManager, which would otherwise go on calling this
        // component after its end.
        PerkManager.Instance.PetPerk.OnPerkProgress -= ShowPetStat;
        PerkManager.Instance.HatPerk.OnPerkProgress -= ShowHatStat;
    }

    static Popup Make(SceneObject parent, string name, float y)
    {
        var plate = Kit.Picture(parent, "Plate_Pill", Frame.At(Frame.TopLeft, 0, y, 206, 70), name);
        plate.CatchesTouches = false;
        plate.Object.Active = false;
        return new()
        {
            Plate = plate.Object,
            Wearable = RemotePicture.Create(plate.Object, Frame.At(Frame.Left, 8, 6, 66, 66)),
            Text = Kit.Text(plate.Object, "", Frame.Fill(76, 6, 14, 6), 34, Kit.Quiet),
        };
    }

    static PlayableCharacter? Wearer => GameProfile.GetActiveUserData().GetActiveCharacter();

    void ShowPetStat(string text) =>
        Show(_pet, text, static () => Wearer?.GetPetData(CharacterAttachmentLocation.Root)?.BuildPortraitURL());

    void ShowHatStat(string text) =>
        Show(_hat, text, static () => Wearer?.GetAttachmentData(CharacterAttachmentLocation.Head)?.BuildPortraitURL());

    void Show(Popup popup, string text, Func<string?> portrait)
    {
        // A repeated text neither reopens the plate nor prolongs it. Shown at 0 s, the plate goes
        // at 2 s and the same text is ignored until 3 s; a different text at 1 s replaces it and
        // moves those times to 3 s and 4 s.
        if (popup.IsBusy && popup.Text.Text == text)
            return;
        // The portrait is looked up only when the plate opens, not for each new text on an open
        // one.
        if (!popup.Plate.Active)
            popup.Wearable.Show(portrait());
        popup.Text.Text = text;
        popup.Plate.Active = popup.IsBusy = true;
        // Pet or Hat serves as the key of the timers, so restarting one popup leaves the other's
        // alone.
        string name = popup.Plate.Name;
        CancelDelay(name);
        Delay(ShowTime, () => popup.Plate.Active = false, name);
        Delay(ShowTime + PauseTime, () => popup.IsBusy = false, name);
    }
}

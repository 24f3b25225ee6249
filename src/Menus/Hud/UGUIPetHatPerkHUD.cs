namespace Zephyrine;

/// <summary>Tells for a moment how far the perks of pet and hat have counted.</summary>
public sealed class UGUIPetHatPerkHUD : Component
{
    const float ShowTime = 2,
        PauseTime = 1,
        Width = 206,
        Height = 60;

    /// <summary>Units below the upper edge. At the right it is free there, whatever a run shows beside its numbers.</summary>
    const float Top = -298;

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
        var self = Kit.Node(sheet, "Perks", Frame.At(Frame.TopRight, -4, Top, Width, 2 * Height + 4)).Add<UGUIPetHatPerkHUD>();
        (self._pet, self._hat) = (Make(self.Object, "Pet", 0), Make(self.Object, "Hat", -Height - 4));
        PerkManager.Instance.PetPerk.OnPerkProgress += self.ShowPetStat;
        PerkManager.Instance.HatPerk.OnPerkProgress += self.ShowHatStat;
        return self;
    }

    protected override void Destroyed()
    {
        PerkManager.Instance.PetPerk.OnPerkProgress -= ShowPetStat;
        PerkManager.Instance.HatPerk.OnPerkProgress -= ShowHatStat;
    }

    static Popup Make(SceneObject parent, string name, float y)
    {
        var plate = Kit.Picture(parent, "Plate_Pill", Frame.At(Frame.Top, 0, y, Width, Height), name);
        plate.CatchesTouches = false;
        plate.Object.Active = false;
        return new()
        {
            Plate = plate.Object,
            Wearable = RemotePicture.Create(plate.Object, Frame.At(Frame.Left, 8, 4, 58, 58)),
            Text = Kit.Text(plate.Object, "", Frame.Fill(70, 6, 14, 4), 34, Kit.Quiet),
        };
    }

    static PlayableCharacter? Wearer => GameProfile.GetActiveUserData().GetActiveCharacter();

    void ShowPetStat(string text) =>
        Show(_pet, text, static () => Wearer?.GetPetData(CharacterAttachmentLocation.Root)?.BuildPortraitURL());

    void ShowHatStat(string text) =>
        Show(_hat, text, static () => Wearer?.GetAttachmentData(CharacterAttachmentLocation.Head)?.BuildPortraitURL());

    void Show(Popup popup, string text, Func<string?> portrait)
    {
        if (popup.IsBusy && popup.Text.Text == text)
            return;
        if (!popup.Plate.Active)
            popup.Wearable.Show(portrait());
        popup.Text.Text = text;
        popup.Plate.Active = popup.IsBusy = true;
        string name = popup.Plate.Name;
        CancelDelay(name);
        Delay(ShowTime, () => popup.Plate.Active = false, name);
        Delay(ShowTime + PauseTime, () => popup.IsBusy = false, name);
    }
}

namespace Zephyrine;

/// <summary>Tells for a moment how far the perk of a pet or a hat has counted.</summary>
public sealed class UGUIPetHatPerkHUD(SceneObject plate, Perk perk, Func<PlayableCharacter, string?> portrait) : Component
{
    const float ShowTime = 2,
        PauseTime = 1,
        Width = 206,
        Height = 60;

    /// <summary>Units below the upper edge. At the right it is free there, whatever a run shows beside its numbers.</summary>
    const float Top = -298;

    readonly RemotePicture _wearable = RemotePicture.Create(plate, Frame.At(Frame.Left, 8, 4, 58, 58));
    readonly Label _text = Kit.Text(plate, "", Frame.Fill(70, 6, 14, 4), 34, Kit.Quiet);

    /// <summary>Until then, the same text is no news.</summary>
    double _known;

    public static void Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Perks", Frame.At(Frame.TopRight, -4, Top, Width, 2 * Height + 4));
        var (pet, hat) = (PerkManager.Instance.PetPerk, PerkManager.Instance.HatPerk);
        Add("Pet", 0, pet, static wearer => wearer.GetPetData(CharacterAttachmentLocation.Root)?.BuildPortraitURL());
        Add("Hat", -Height - 4, hat, static wearer => wearer.GetAttachmentData(CharacterAttachmentLocation.Head)?.BuildPortraitURL());

        void Add(string name, float y, Perk perk, Func<PlayableCharacter, string?> portrait)
        {
            var plate = Kit.Picture(node, "Plate_Pill", Frame.At(Frame.Top, 0, y, Width, Height), name, isSolid: false).Object;
            plate.Active = false;
            perk.OnPerkProgress += node.Add(new UGUIPetHatPerkHUD(plate, perk, portrait)).Show;
        }
    }

    protected override void Destroyed() => perk.OnPerkProgress -= Show;

    void Show(string text)
    {
        if (Time.Now < _known && _text.Text == text)
            return;
        if (!plate.Active)
            _wearable.Show(GameProfile.GetActiveUserData().GetActiveCharacter() is { } wearer ? portrait(wearer) : null);
        _text.Text = text;
        plate.Active = true;
        _known = Time.Now + ShowTime + PauseTime;
        CancelDelay();
        Delay(ShowTime, () => plate.Active = false);
    }
}

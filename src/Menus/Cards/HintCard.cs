namespace Zephyrine;

/// <summary>Stands in place of things that the player does not have yet: it says why, and how near he has come.</summary>
public sealed class HintCard : Component
{
    public const float Height = 390;

    /// <summary>Units that the text takes below the picture.</summary>
    const float TextRoom = 204;

    /// <param name="Runs">Those that open something, where runs do.</param>
    readonly record struct Hint(string Icon, string Text, bool IsLocked = false, (int Done, int Needed) Runs = default);

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static HintCard Create(SceneObject page, float width, float top, float height = Height)
    {
        var place = Frame.At(Frame.Top, 0, top, width, height);
        return Kit.Picture(page, "Plate_Parchment", place, "Hint", isSolid: false).Object.Add<HintCard>();
    }

    public void Show(string icon, string text) => Show(new(icon, text));

    /// <summary>Tells how many more runs open a feature; hidden when it is open.</summary>
    public void ShowLock(FTUEModule module, string icon)
    {
        Object.Active = !FTUEManager.HasCompletedFTUEModule(module);
        if (Object.Active)
            Show(new(icon, FTUEManager.GetLockedTextForFtueModule(module), true, FTUEManager.GetRunsForFtueModule(module)));
    }

    void Show(Hint hint)
    {
        Object.Active = true;
        Object.Show(hint, Draw);
    }

    static void Draw(SceneObject plate, Hint hint)
    {
        float skyHeight = plate.Area!.Frame.Growth.Y - TextRoom,
            size = skyHeight * 0.7f;
        var sky = Kit.Picture(plate, "Plate_Sky", Frame.Above(skyHeight, -22, 24), "Sky", isSolid: false).Object;
        sky.Add(new Mask());
        Halo.Create(sky, default, skyHeight * 2);
        Kit.Picture(sky, hint.Icon, Frame.Sized(size));
        if (hint.IsLocked)
            Kit.Picture(sky, "Lock", Frame.At(Frame.Middle, size / 2, -size * 0.35f, size * 0.6f, size * 0.6f));
        Kit.Text(plate, hint.Text, Frame.Above(84, -skyHeight - 30, 30), 31, Kit.Quiet, name: "Text", wraps: true);
        if (hint.Runs is (var done, > 0 and var needed))
            Kit.Count(plate, Frame.Below(44, 30, 70), done, needed, 32);
    }
}

namespace Zephyrine;

/// <summary>The picture over the whole window while the game starts.</summary>
public sealed class ZPLoadingSplashScreen(Bundle pictures, Picture picture, Group group) : Arranger
{
    public const string TallPicture = "Splash/Tall",
        WidePicture = "Splash/Wide",
        IconPicture = "Splash/Icon";

    /// <summary>The channel whose rules ask for the name of the publisher on this picture.</summary>
    const string ChannelWithPublisher = "HW0S0N00018";
    const float SecondsToFade = 1;

    /// <summary>
    /// The share of a picture that lies above the game's name. Of what is too high for the window that much goes above, and only the rest
    /// below: the page that a new player sees there would hide the runner's face.
    /// </summary>
    const float AboveName = 0.06f;

    /// <summary>Width by height from which the wide picture shows the game's name as a whole.</summary>
    const float Widish = 0.66f;

    /// <summary>The picture's sky at its upper edge, and high above it.</summary>
    static readonly Color _sky = Color.Hex("246DB2"),
        _zenith = Color.Hex("0C3A78");

    /// <summary>Above the game, below the dialogs that tell what holds up the start.</summary>
    const int Order = 15;

    /// <summary>Null until the game's own pictures can be found.</summary>
    [Live]
    public UILoadingProgressWidget? LoadingProgressBar { get; private set; }

    /// <summary>Raised when the picture is gone, for whatever reason.</summary>
    public event Action<ZPLoadingSplashScreen>? SplashScreenDestroyed;

    public static ZPLoadingSplashScreen Create(Bundle pictures)
    {
        if (pictures.Things.TryGetValue(IconPicture, out var icon))
            Screen.Current.Icon = icon as Texture;
        var sheet = Canvas.Create("LoadingSplash", Order).Object;
        sheet.IsKept = true;
        var picture = Kit.Node(sheet, "Picture", Frame.Fill()).Add(new Picture { CatchesTouches = false });
        Frame above = new(Frame.TopLeft, Frame.TopRight, Frame.Bottom, new(0, -1), new(0, 3000));
        Kit.Node(picture.Object, "Sky", above).Add(new Shade { Tint = _zenith, Lower = _sky });
        var place = Frame.At(Frame.Bottom, 0, 14, 600, 36);
        Kit.Text(sheet, $"版本:{GameProfile.BuildVersion}({GameProfile.VersionCode})", place, 24, Kit.Pale, name: "Version");
        // A new player's agreement leaves it in sight.
        const string Advice =
            "抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。\n适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。";
        Kit.Text(sheet, Advice, Frame.At(Frame.Bottom, 0, 46, 700, 62), 24, Kit.Light, name: "Advice", wraps: true);
        if (NuvexManager.getChannelNumber() == ChannelWithPublisher)
            Kit.Text(sheet, "出版服务单位:Tarvossa", Frame.At(Frame.Bottom, 0, 160, 600, 36), 24, Kit.Pale, name: "Publishing");
        var made = sheet.Add(new ZPLoadingSplashScreen(pictures, picture, sheet.Add<Group>()));
        made.Arrange();
        return made;
    }

    public void ShowProgress() => LoadingProgressBar ??= UILoadingProgressWidget.Create(Object, Frame.At(Frame.Bottom, 0, 116, 560, 38));

    /// <summary>
    /// Fills the window with the picture that suits it best, and cuts off what is too much. Of a high picture nothing is cut off at the
    /// sides, where the game's name ends: a still higher window shows more sky.
    /// </summary>
    public override void Arrange()
    {
        var window = Screen.Current.Whole;
        bool isWide = window.X > window.Y * Widish;
        if (pictures.Things.GetValueOrDefault(isWide ? WidePicture : TallPicture) is not Texture suited)
            return;
        float scale = MathF.Max(window.X / suited.Width, isWide ? window.Y / suited.Height : 0);
        picture.Image = suited;
        float height = suited.Height * scale,
            excess = height - window.Y;
        picture.Object.Area!.Frame = Frame.At(Frame.Top, 0, MathF.Min(excess, height * AboveName), suited.Width * scale, height);
    }

    public void FadeOutAndHide()
    {
        if (LoadingProgressBar.Live() is { } bar)
            bar.Object.Active = false;
        UIUtilities.FadeOut(group, inFadeDuration: SecondsToFade).OnDone(Hide);
    }

    public void Hide() => Object.Destroy();

    protected override void Destroyed()
    {
        foreach (var asset in pictures.Things.Values)
            (asset as Asset)?.Unload();
        // The pictures are large, and other code may still hold this screen.
        pictures.Things.Clear();
        SplashScreenDestroyed?.Invoke(this);
    }
}

namespace Zephyrine;

/// <summary>Who plays: his runner's face, his rank and how far the next one is, and how many finds he can sell. It opens his own page.</summary>
public sealed class PlayerPlate : Component
{
    const string Page = "UGUIPlayerProfileScreen";

    RemotePicture _face = null!;
    ModelView? _figure;

    /// <summary>The character that stands there in person.</summary>
    CharacterData? _shown;
    Label _rank = null!,
        _news = null!;
    Slider _progress = null!;
    string _name = "";

    /// <param name="isButton">It opens the player's page.</param>
    public static PlayerPlate Create(SceneObject parent, Frame frame, bool isButton = true)
    {
        var plate = isButton
            ? Kit.Button(parent, "Plate_Well", frame, static () => WorldInfo.UISystemController?.PushMenu(Page), "Player").Object
            : Kit.Picture(parent, "Plate_Well", frame, "Player").Object;
        float side = frame.Growth.Y;
        var disc = Kit.Picture(plate, "Disc", Frame.At(Frame.Left, 0, 0, side, side), "Disc");
        disc.Tint = Color.Hex("E8B45A");
        PlayerPlate self = new()
        {
            _face = RemotePicture.Create(plate, Frame.At(Frame.Left, 6, 2, side - 12, side - 12)),
            _rank = Kit.Text(
                plate,
                "",
                new(Frame.TopLeft, Frame.TopRight, Frame.Top, new((side - 4) / 2, -8), new(-side - 24, side * 0.45f)),
                30,
                Kit.Light,
                Frame.Left
            ),
            _progress = Kit.Bar(
                plate,
                "Bar_Magic",
                new(Frame.BottomLeft, Frame.BottomRight, Frame.Bottom, new((side - 4) / 2, 12), new(-side - 24, 22))
            ),
            // Over the bar.
            _news = Kit.Badge(plate),
        };
        self._news.Object.Parent!.Area!.Frame = Frame.At(Frame.BottomRight, 10, -12, 46, 46);
        return plate.Add(self);
    }

    protected override void Created() => Object.Add(new EachSecond(ShowRank));

    /// <param name="name">Stands before the rank.</param>
    public void Refresh(string name = "")
    {
        // The player's character may wear something else by now.
        _shown = null;
        _name = name;
        ShowRank();
    }

    void ShowRank()
    {
        var player = GameProfile.GetActiveUserData();
        ShowRunner();
        _rank.Text = $"{_name} 等级 {player.GetCurrentRank()}".TrimStart();
        _progress.SetQuietly(player.GetCurrentRankProgress());
        // Finds can be sold.
        Kit.SetBadge(_news, player.GetNumUnRewardedCollectables());
    }

    /// <summary>In person where the configuration wants it, as soon as he is loaded; else his portrait.</summary>
    void ShowRunner()
    {
        var runner = CharacterManager.ActiveCharacterData;
        bool isInPerson = ZPAlertManager.IsCharacterRTEnabled && runner is { IsLoaded: true };
        _face.Show(isInPerson ? null : runner?.BuildPortraitURL());
        _figure?.Object.Active = isInPerson;
        if (!isInPerson || runner == _shown)
            return;
        _shown = runner;
        _figure ??= Kit.Model(Object, _face.Object.Area!.Frame, share: 0);
        (_figure.Height, _figure.Middle, _figure.CanTurn) = (0.9f, 1.35f, false);
        if (_figure.Show(runner!.MenuDataPrefab) is { } model)
            Mannequin.Dress(model, runner.CharacterId);
    }
}

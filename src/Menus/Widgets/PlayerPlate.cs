namespace Zephyrine;

/// <summary>Who plays: his runner's face, his rank and how far the next one is, and how many finds he can sell. It opens his own page.</summary>
public sealed class PlayerPlate(SceneObject plate, float side) : Component
{
    readonly RemotePicture _face = RemotePicture.Create(plate, Frame.At(Frame.Left, 6, 2, side - 12, side - 12));
    readonly SceneObject _rank = Kit.Node(plate, "Rank", Frame.Fill(side + 10, 0, 14, 0));
    readonly Label _news = Kit.Badge(plate);
    ModelView? _figure;

    /// <summary>The character that stands there in person.</summary>
    CharacterData? _shown;
    string _name = "";

    /// <param name="isButton">It opens the player's page.</param>
    public static PlayerPlate Create(SceneObject parent, Frame frame, bool isButton = true)
    {
        var plate = isButton
            ? Kit.Button(parent, "Plate_Well", frame, Open, "Player").Object
            : Kit.Picture(parent, "Plate_Well", frame, "Player").Object;
        float side = frame.Growth.Y;
        Kit.Picture(plate, "Disc", Frame.At(Frame.Left, 0, 0, side, side), "Disc", Color.Hex("E8B45A"));
        return plate.Add(new PlayerPlate(plate, side));
    }

    static void Open() => WorldInfo.UISystemController?.PushMenu("UGUIPlayerProfileScreen");

    protected override void Created()
    {
        _news.Object.Parent!.Area!.Frame = Frame.At(Frame.BottomRight, 10, -12, 46, 46);
        Object.Add(new EachSecond(ShowRank));
    }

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
        _rank.Show(($"{_name} 等级 {player.GetCurrentRank()}".TrimStart(), player.GetCurrentRankProgress()), DrawRank);
        // Finds can be sold.
        Kit.SetBadge(_news, player.GetNumUnRewardedCollectables());
    }

    static void DrawRank(SceneObject place, (string Rank, float Progress) told)
    {
        Kit.Text(place, told.Rank, Frame.Above(place.Area!.Size.Y * 0.45f, -8), 30, Kit.Light, Frame.Left);
        Kit.Bar(place, "Bar_Magic", Frame.Below(22, 12)).SetQuietly(told.Progress);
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

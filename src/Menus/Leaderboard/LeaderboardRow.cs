namespace Zephyrine;

/// <summary>One runner of the leaderboard: place, portrait, name and score.</summary>
public sealed class LeaderboardRow : Component
{
    public const float Height = 84;
    const int MostLetters = 16;
    const string Nobody = "Guest";

    static readonly Color _sky = Color.Hex("CFE6EE");
    static readonly string?[] _medals = [null, "GoldRank", "SilverRank", "BronzeRank"];

    Picture _plate = null!,
        _medal = null!,
        _portrait = null!,
        _frame = null!;
    RemotePicture _face = null!;
    SceneObject _rising = null!;
    Label _rank = null!,
        _name = null!,
        _score = null!;

    /// <param name="hasRank">Leaves room for the place.</param>
    public static LeaderboardRow Create(SceneObject parent, float width, bool hasRank = true)
    {
        var plate = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, Height), "Row");
        plate.CatchesTouches = false;
        var node = plate.Object;
        float left = hasRank ? 84 : 12,
            side = Height - 20;
        var row = new LeaderboardRow
        {
            _plate = plate,
            _medal = Kit.Picture(node, "GoldRank", Frame.At(Frame.Left, 12, 0, side, side), "Medal"),
            _rank = Kit.Text(node, "", Frame.At(Frame.Left, 12, 0, side, side), 36, Kit.Light, name: "Rank"),
            _portrait = Kit.Picture(node, Nobody, Frame.At(Frame.Left, left + 4, 0, side - 8, side - 8), "Portrait"),
            _face = RemotePicture.Create(
                Kit.Picture(node, "White", Frame.At(Frame.Left, left + 4, 0, side - 8, side - 8), "Sky").Object,
                Frame.Fill(),
                "Face"
            ),
            _frame = Kit.Picture(node, "SilverFrame", Frame.At(Frame.Left, left, 0, side, side), "Frame"),
            _rising = Kit.Picture(node, "GreenArrow", Frame.At(Frame.Left, left + side - 20, -20, 32, 32), "Rising").Object,
            _name = Kit.Text(node, "", Frame.Fill(left + side + 12, 8, width * 0.4f, 8), 34, Kit.Light, Frame.Left, "Name"),
            _score = Kit.Text(node, "", Frame.At(Frame.Right, -20, 0, width * 0.36f, Height - 16), 36, Kit.Gold, Frame.Right, "Score"),
        };
        row._face.Object.Parent!.Get<Picture>()!.Tint = _sky;
        row._rank.Object.Active = row._medal.Object.Active = hasRank;
        return node.Add(row);
    }

    public void Show(LeaderBoardItem runner)
    {
        _plate.Sprite = Kit.Sprite(runner.IsPlayer ? "Card_Gold" : "Card_Wood");
        _frame.Sprite = Kit.Sprite(runner.IsPlayer ? "GoldFrame" : "SilverFrame");
        // The player has the face of his runner.
        string? face = runner.Name == LocalLeaderboard.PlayerName ? CharacterManager.ActiveCharacterData?.BuildPortraitURL() : null;
        _portrait.Object.Active = face is null;
        _portrait.Sprite = Kit.Sprite(runner.Name) ?? Kit.Sprite(Nobody);
        _face.Show(face);
        _face.Object.Parent!.Active = face is not null;
        _rising.Active = runner.IsRising;
        _name.Text = runner.IsRecord ? "您的最高分" : LegibleName(runner.Name);
        _score.Write(runner.Score, "#,##0");
        ShowRank(runner.Rank);
    }

    public void ShowRank(int rank)
    {
        string? medal = rank < _medals.Length ? _medals[rank] : null;
        _medal.Sprite = medal is null ? null : Kit.Sprite(medal);
        _rank.Text = medal is null ? rank.ToString() : "";
    }

    static string LegibleName(string name) =>
        name == LocalLeaderboard.PlayerName
            ? "您"
            : ZPGlobals.GetZhsFromEnglish(name.Length > MostLetters ? name[..MostLetters] + "..." : name);
}

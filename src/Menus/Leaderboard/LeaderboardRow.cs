/*
 * Builds a runner's row out of pictures and labels under a given parent. Create counts its offsets
 * from one left edge, so leaving out the place moves portrait, frame, arrow and name together,
 * while the score hangs on the right edge. ShowRank can change the place afterwards, through the
 * two fields that Create has filled.
 */
namespace Zephyrine;

/// <summary>One runner of the leaderboard: place, portrait, name and score.</summary>
public sealed class LeaderboardRow : Component
{
    public const float Height = 84,
        Gap = 8;
    const int MostLetters = 16;
    const string Nobody = "Guest";

    /// <summary>
    /// The rank itself is the index, so null fills slot 0; rank 1 finds gold, and rank 4 lies past
    /// the end.
    /// </summary>
    static readonly string?[] _medals = [null, "GoldRank", "SilverRank", "BronzeRank"];

    /// <summary>
    /// Create fills this and _rank only when hasRank is true, so ShowRank needs such a row.
    /// </summary>
    Picture _medal = null!;
    Label _rank = null!;

    /// <param name="hasRank">Leaves room for the place.</param>
    public static LeaderboardRow Create(SceneObject parent, float width, LeaderBoardItem runner, bool hasRank = true)
    {
        var place = Frame.At(Frame.Top, 0, 0, width, Height);
        var node = Kit.Picture(parent, runner.IsPlayer ? "Card_Gold" : "Card_Wood", place, "Row", isSolid: false).Object;
        var row = node.Add<LeaderboardRow>();
        float left = hasRank ? 84 : 12,
            side = Height - 20;
        if (hasRank)
        {
            row._medal = Kit.Picture(node, "GoldRank", Frame.At(Frame.Left, 12, 0, side, side), "Medal");
            row._rank = Kit.Text(node, "", Frame.At(Frame.Left, 12, 0, side, side), 36, Kit.Light, name: "Rank");
            row.ShowRank(runner.Rank);
        }
        DrawFace(node, runner.Name, new(Frame.Left, Frame.Left, Frame.Middle, new(left + side / 2, 0), new(side - 8)));
        Kit.Picture(node, runner.IsPlayer ? "GoldFrame" : "SilverFrame", Frame.At(Frame.Left, left, 0, side, side), "Frame");
        if (runner.IsRising)
            Kit.Picture(node, "GreenArrow", Frame.At(Frame.Left, left + side - 20, -20, 32, 32), "Rising");
        string name = runner.IsRecord ? "您的最高分" : LegibleName(runner.Name);
        // The name leaves 0.4 of the width free: of 656 that is 262, while the score takes 236 and
        // its margin 20.
        Kit.Text(node, name, Frame.Fill(left + side + 12, 8, width * 0.4f, 8), 34, Kit.Light, Frame.Left, "Name");
        var end = Frame.At(Frame.Right, -20, 0, width * 0.36f, Height - 16);
        Kit.Text(node, $"{runner.Score:#,##0}", end, 36, Kit.Gold, Frame.Right, "Score");
        return row;
    }

    /// <summary>The player has the face of his runner.</summary>
    static void DrawFace(SceneObject row, string name, Frame frame)
    {
        // Without character data or a portrait address the player gets what a rival gets: the
        // sprite of that name, or the guest.
        if (name == LocalLeaderboard.PlayerName && CharacterManager.ActiveCharacterData?.BuildPortraitURL() is { } face)
        {
            float side = frame.Growth.Y * 0.86f;
            var sky = Kit.Picture(row, "White", frame with { Growth = new(side) }, "Sky", Color.Hex("CFE6EE")).Object;
            // Hat and chin stand inside the frame, the shoulders behind it.
            RemotePicture.Create(sky, Frame.At(Frame.Middle, 0, side * -0.07f, side, side), "Face").Show(face);
        }
        else
            Kit.Picture(row, Kit.Sprite(name) is null ? Nobody : name, frame, "Portrait");
    }

    public void ShowRank(int rank)
    {
        string? medal = rank < _medals.Length ? _medals[rank] : null;
        // Medal and digits share one place, so each call sets both and one of them is empty.
        _medal.Sprite = medal is null ? null : Kit.Sprite(medal);
        _rank.Text = medal is null ? rank.ToString() : "";
    }

    /// <summary>
    /// A name of 16 letters stays whole; one of 17 is cut to 16 and gets three dots before it is
    /// looked up.
    /// </summary>
    static string LegibleName(string name) =>
        name == LocalLeaderboard.PlayerName
            ? "您"
            : ZPGlobals.GetZhsFromEnglish(name.Length > MostLetters ? name[..MostLetters] + "..." : name);
}

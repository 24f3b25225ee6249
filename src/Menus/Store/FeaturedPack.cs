/*
 * Shows one store offer on a wide plate: title, ribbon and old price, a line of text, a buying
 * button and small cells for the goods. Create builds the lasting parts and passes them to the
 * constructor; Show then fills them for an item and may be called again with another. Words and
 * goods are redrawn through the parts' own Show, and drawing the goods also sets the height of the
 * sky and of the whole plate.
 */
namespace Zephyrine;

/// <summary>The best offer of the moment, with all that it holds.</summary>
public sealed class FeaturedPack(SceneObject words, SceneObject sky, Label line, DeedButton deed, Button whole) : Component
{
    /// <summary>
    /// Room is the width left for the goods beside the button: the card less both sides, the button
    /// and a gap of 16, so WareCard.Width - 258. Height and SkyHeight are the least sizes, which
    /// DrawContents may exceed.
    /// </summary>
    const float Height = 310,
        SkyHeight = 158,
        Side = 26,
        DeedWidth = 190,
        DeedHeight = 96,
        Room = WareCard.Width - 2 * Side - DeedWidth - 16,
        CellGap = 10;

    public static FeaturedPack Create(SceneObject shelf)
    {
        var plate = Kit.Picture(shelf, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, WareCard.Width, Height), "Featured");
        var node = plate.Object;
        // Begins 6 left of Side and is 12 wider than Room, which leaves a rim of 6 on either side
        // of the goods.
        var sky = Kit.Picture(node, "Plate_Sky", Frame.At(Frame.BottomLeft, Side - 6, 24, Room + 12, SkyHeight), "Sky").Object;
        // Keeps the halo, drawn with 420 in a sky 158 high, within the sky's edges.
        sky.Add(new Mask());
        var line = Frame.At(Frame.TopLeft, Side + 4, -78, WareCard.Width - 2 * Side, 38);
        return node.Add(
            new FeaturedPack(
                Kit.Node(node, "Words", Frame.Fill()),
                sky,
                Kit.Text(node, "", line, 28, Kit.Quiet, Frame.Left, "Text"),
                DeedButton.Create(node, Frame.At(Frame.BottomRight, -Side, 34, DeedWidth, DeedHeight), 46),
                node.Add(new Button { Face = plate })
            )
        );
    }

    /// <param name="text">It may count down.</param>
    public void Show(StoreItemInfo item, string text, string was, string ribbon, string location)
    {
        line.Text = text;
        words.Show((item.Title, was, ribbon), DrawWords);
        StorePage.Offer(deed, item, location);
        // Assigned, not added, so that a press opens the preview of the latest item and no handler
        // of an earlier one remains.
        whole.Clicked = () => UIStoreProductPreviewWidget.Open(item, location);
        // The player may have got some of it elsewhere, and the next sale may hold something else.
        sky.Show(item.Goods, (sky, _) => DrawContents(sky, item.GetRewards(GameProfile.GetActiveUserData())));
    }

    static void DrawWords(SceneObject part, (string Title, string Was, string Ribbon) told)
    {
        var line = Frame.At(Frame.TopLeft, Side + 4, -18, WareCard.Width - 190, 60);
        Kit.Text(part, told.Title, line, 50, Kit.Gold, Frame.Left, "Title");
        Ribbon.Draw(part, told.Ribbon, Frame.At(Frame.TopRight, -24, -8, 116, 62), 34, -0.12f);
        // The old price stands directly on the button's upper edge, at 34 + 96 = 130 from the
        // bottom.
        var above = Frame.At(Frame.BottomRight, -Side, 34 + DeedHeight, DeedWidth, 40);
        Kit.Text(part, told.Was, above, 30, Kit.Quiet, name: "Was").IsStruck = true;
    }

    /// <summary>
    /// Columns are rounded up, so the last row may be short: 4 rewards give one row of 4, 5 give
    /// two rows with 3 columns, 7 give two rows with 4.
    /// </summary>
    void DrawContents(SceneObject sky, List<RewardData> rewards)
    {
        // More than four things stand in two rows, or nobody could tell what they are.
        int rows = rewards.Count > 4 ? 2 : 1,
            columns = (rewards.Count + rows - 1) / rows;
        // The scale lets all columns and the gaps around them fit into Room, with 0.68 as the
        // upper limit. The height then follows from the scaled rows and their gaps, but does not
        // fall below SkyHeight.
        float scale = MathF.Min(0.68f, (Room - CellGap * (columns + 1)) / (columns * RewardCell.Width)),
            height = MathF.Max(SkyHeight, rows * (RewardCell.Height * scale + CellGap) + CellGap);
        sky.Area!.Size = new(Room + 12, height);
        // The plate grows by just what the sky gained: a sky of 200 makes it 310 + 200 - 158 = 352
        // high. Both sizes are set anew each time, so a smaller offer shrinks them again.
        Object.Area!.Size = new(WareCard.Width, Height + height - SkyHeight);
        Halo.Create(sky, default, 420);
        var contents = Kit.Grid(sky, "Contents", Frame.Fill(), columns, CellGap);
        foreach (var reward in rewards)
        {
            // The grid gets places of the shrunken size, while the cell inside is built at full
            // size and scaled down to match.
            var place = Kit.Node(contents, "Place", Frame.Sized(RewardCell.Width * scale, RewardCell.Height * scale));
            var cell = RewardCell.Create(place, reward).Object;
            cell.LocalScale = new(scale);
            // The word for its kind could not be read in this size.
            if (cell.Find("Kind") is { } kind)
                kind.Active = false;
        }
    }
}

namespace Zephyrine;

/// <summary>The best offer of the moment, with all that it holds.</summary>
public sealed class FeaturedPack : Component
{
    const float Height = 310,
        SkyHeight = 158,
        Side = 26,
        DeedWidth = 190,
        DeedHeight = 96,
        Room = WareCard.Width - 2 * Side - DeedWidth - 16,
        CellGap = 10,
        LargestCell = 0.68f;

    /// <summary>More things than this stand in two rows, or nobody could tell what they are.</summary>
    const int MostInARow = 4;

    /// <summary>Radians.</summary>
    const float RibbonTilt = -0.12f;

    Label _title = null!,
        _text = null!,
        _was = null!,
        _ribbon = null!;
    SceneObject _contents = null!;
    Layout _rows = null!;
    DeedButton _deed = null!;
    Button _whole = null!;
    string? _shown;

    public static FeaturedPack Create(SceneObject shelf)
    {
        var plate = Kit.Picture(shelf, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, WareCard.Width, Height), "Featured");
        var node = plate.Object;
        var sky = Kit.Picture(node, "Plate_Sky", Frame.At(Frame.BottomLeft, Side - 6, 24, Room + 12, SkyHeight), "Sky").Object;
        sky.Add(new Mask());
        Halo.Create(sky, default, 420);
        var contents = Kit.Node(sky, "Contents", Frame.Fill());
        var rows = contents.Add(new Layout { Gap = new(CellGap), Align = Frame.Middle });
        var ribbon = Kit.Picture(node, "Button_Red", Frame.At(Frame.TopRight, -24, -8, 116, 62), "Ribbon");
        (ribbon.CatchesTouches, ribbon.Object.LocalRotation) = (false, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, RibbonTilt));
        var was = Kit.Text(node, "", Frame.At(Frame.BottomRight, -Side, 34 + DeedHeight, DeedWidth, 40), 30, Kit.Quiet, name: "Was");
        was.IsStruck = true;
        return node.Add(
            new FeaturedPack
            {
                _title = Kit.Text(
                    node,
                    "",
                    Frame.At(Frame.TopLeft, Side + 4, -18, WareCard.Width - 190, 60),
                    50,
                    Kit.Gold,
                    Frame.Left,
                    "Title"
                ),
                _text = Kit.Text(
                    node,
                    "",
                    Frame.At(Frame.TopLeft, Side + 4, -78, WareCard.Width - 2 * Side, 38),
                    28,
                    Kit.Quiet,
                    Frame.Left,
                    "Text"
                ),
                _contents = contents,
                _rows = rows,
                _ribbon = Kit.Text(ribbon.Object, "", Frame.Fill(8, 4, 8, 2), 34, Kit.Light),
                _was = was,
                _deed = DeedButton.Create(node, Frame.At(Frame.BottomRight, -Side, 34, DeedWidth, DeedHeight), 46),
                _whole = node.Add(new Button { Face = plate }),
            }
        );
    }

    public void Show(StoreItemInfo item, string text, string was, string ribbon, string location)
    {
        (_title.Text, _text.Text, _was.Text, _ribbon.Text) = (item.Title, text, was, ribbon);
        _ribbon.Object.Parent!.Active = ribbon != "";
        StorePage.Offer(_deed, item, location);
        _whole.Clicked = () => UIStoreProductPreviewWidget.Open(item, location);
        // The player may have got some of it elsewhere, and the next sale may hold something else.
        if (_shown == item.Goods)
            return;
        _shown = item.Goods;
        var rewards = item.GetRewards(GameProfile.GetActiveUserData());
        _contents.DestroyChildrenNow();
        int rows = rewards.Count > MostInARow ? 2 : 1,
            columns = _rows.Columns = (rewards.Count + rows - 1) / rows;
        float scale = MathF.Min(LargestCell, (Room - CellGap * (columns + 1)) / (columns * RewardCell.Width)),
            sky = MathF.Max(SkyHeight, rows * (RewardCell.Height * scale + CellGap) + CellGap);
        _contents.Parent!.Area!.Size = new(Room + 12, sky);
        Object.Area!.Size = new(WareCard.Width, Height + sky - SkyHeight);
        foreach (var reward in rewards)
        {
            var place = Kit.Node(_contents, "Place", Frame.At(Frame.Middle, 0, 0, RewardCell.Width * scale, RewardCell.Height * scale));
            var cell = RewardCell.Create(place, reward).Object;
            cell.LocalScale = new(scale);
            // The word for its kind could not be read in this size.
            if (cell.Find("Kind") is { } kind)
                kind.Active = false;
        }
    }
}

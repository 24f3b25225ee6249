namespace Zephyrine;

/// <summary>The shop that takes scrolls.</summary>
[Menu("UGUIScrollStoreScreen")]
public sealed class UGUIScrollStoreScreen : ZPMenu
{
    ScrollPage _page = null!;

    protected override string Title => "卷轴商店";

    /// <summary>Enter leads back: one press too many must not trade anything.</summary>
    public override Control? Main => QuickAccessBar?.Back;

    protected override void Build(SceneObject page)
    {
        _page = Kit.Node(page, "Wares", Frame.Fill()).Add<ScrollPage>();
        _page.Build(BarHeight + 14);
    }

    public override void OnActive()
    {
        base.OnActive();
        _page.Refresh();
    }
}

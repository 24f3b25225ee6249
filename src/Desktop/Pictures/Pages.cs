/*
 * Builds two pages straight from scene objects: one shows a text in two looks at falling sizes,
 * the other lays out the sprites of an atlas. Both call Trial.Build before they create their
 * canvas, place things through the shared Add, and yield a single frame once all is in place.
 */
namespace Desktop;

/// <summary>Pages of the interface, put together by hand.</summary>
static class Pages
{
    static readonly Lettering Gold = new(Color.Hex("FFF6D0"), Color.Hex("FFC23C"), Color.Hex("40200C"), 0.11f, Color.Hex("2A140880"), 0.07f);

    public static IEnumerator<Wait> Letters(string content)
    {
        Trial.Build(content);
        var canvas = Canvas.Create("letters").Object;
        Add(canvas, "shade", Frame.Fill(20, 20, 20, 20)).Add(new Shade { Tint = Color.Hex("F4E2B8D0"), Lower = Color.Hex("DDBB7CD0") });
        string text = "128,450 洛克 跑得越远,能量槽越快充满";
        // Runs downwards from the top: each size takes two lines of 1.3 times its height, so the
        // seven sizes end at -934.4.
        float y = -40;
        foreach (float size in (float[])[120, 72, 48, 36, 28, 22, 18])
        {
            Add(canvas, "gold", Frame.Above(size * 1.3f, y, 40)).Add(new Label { Text = text, Size = size, Look = Gold, Shrinks = false, Align = Frame.Left });
            y -= size * 1.3f;
            Add(canvas, "brown", Frame.Above(size * 1.3f, y, 40)).Add(new Label { Text = text, Size = size, Look = Lettering.Plain(Color.Hex("5A2A0E")), Shrinks = false, Align = Frame.Left });
            y -= size * 1.3f;
        }
        yield return Wait.Frame;
    }

    /// <summary>Every sprite of the interface, and the icons again as small as they get.</summary>
    public static IEnumerator<Wait> Icons(string content)
    {
        Trial.Build(content);
        var canvas = Canvas.Create("icons").Object;
        canvas.Add(new Shade { Tint = Color.Hex("6A5A48") });
        var atlas = Resources.Load<SpriteAtlas>("Interface/Icons")!;
        int plates = 0, icons = 0;
        // Sprites that share a place in the atlas are shown once. Plates fill rows of four: index
        // 5 lands at x -95, y 528.
        foreach (var sprite in atlas.Sprites.DistinctBy(static s => (s.X, s.Y)))
            if (sprite.IsSliced || sprite.Width < 168) Put(sprite, plates % 4 * 170 - 265, 590 - plates++ / 4 * 62, 160, 56);
            else
            {
                Put(sprite, icons % 10 * 68 - 312, 180 - icons / 10 * 68, 66, 66);
                // The count goes up only here, after both copies have used it: icon 23 stands at
                // -108, 44 large and at -228, -505 small.
                Put(sprite, icons % 20 * 35 - 333, -470 - icons++ / 20 * 35, 32, 32);
            }
        yield return Wait.Frame;

        void Put(Sprite sprite, float x, float y, float width, float height) =>
            Add(canvas, sprite.Name, Frame.At(Frame.Middle, x, y, width, height)).Add(new Picture { Sprite = sprite, KeepsAspect = !sprite.IsSliced });
    }

    static SceneObject Add(SceneObject parent, string name, Frame frame)
    {
        var node = SceneObject.Create(name, parent);
        node.Add(new Area { Frame = frame });
        return node;
    }
}

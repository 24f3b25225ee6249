/*
 * Puts together pages of the interface, each as steps that the caller advances; the waits give a
 * page time to settle before its steps end. All but Images stand on the Terrace, while Images
 * mounts the content itself and sets up a camera with a plain background. Apart from Notice, each
 * lays its nodes on a canvas of its own, through Kit or, for a bare node with a frame, through
 * Add. The pages share no state.
 */
using Zephyrine;

namespace Studio;

/// <summary>Pages of the interface, put together by hand.</summary>
static class Pages
{
    public static IEnumerator<Wait> Letters(string content)
    {
        Vistas.Stand(content, "Terrace");
        var canvas = Canvas.Create("letters").Object;
        Add(canvas, "shade", Frame.Fill(20, 20, 20, 20)).Add(new Shade { Tint = Color.Hex("F4E2B8D0"), Lower = Color.Hex("DDBB7CD0") });
        string text = "128,450 洛克 跑得越远,能量槽越快充满";
        // Runs downwards: every line takes 1.3 times its size. At 120 the gold line stands at -40
        // and the brown one at -196, and the next size begins at -352.
        float y = -40;
        foreach (float size in (float[])[120, 72, 48, 36, 28, 22, 18])
        {
            Add(canvas, "gold", Frame.Above(size * 1.3f, y, 40))
                .Add(
                    new Label
                    {
                        Text = text,
                        Size = size,
                        Look = Kit.Gold,
                        Shrinks = false,
                        Align = Frame.Left,
                    }
                );
            y -= size * 1.3f;
            Add(canvas, "brown", Frame.Above(size * 1.3f, y, 40))
                .Add(
                    new Label
                    {
                        Text = text,
                        Size = size,
                        Look = Kit.Quiet,
                        Shrinks = false,
                        Align = Frame.Left,
                    }
                );
            y -= size * 1.3f;
        }
        yield return Wait.Frame;
    }

    /// <summary>Models of every size fill their places, and a button has opened its tray.</summary>
    public static IEnumerator<Wait> Previews(string content)
    {
        Vistas.Stand(content, "Terrace");
        var canvas = Canvas.Create("previews").Object;
        canvas.Add(new Shade { Tint = Color.Hex("6A5A48") });
        string[] models = ["Rook", "Coin1", "Chest", "Relic"];
        // Two by two: the remainder picks the column at -165 or 165, the whole quotient the row at
        // -40 or -370.
        for (int i = 0; i < models.Length; i++)
            Kit.Model(
                Kit.Picture(canvas, "Plate_Sky", Frame.At(Frame.Top, i % 2 * 330 - 165, -40 - i / 2 * 330, 310, 310)).Object,
                Frame.Fill(8, 8, 8, 8),
                Resources.Load<SceneObject>("Models/" + models[i])
            );
        var tray = ExpandableButton.Create(canvas, Frame.At(Frame.BottomRight, -30, 30, 110, 110), "List", "更多");
        foreach (
            var (icon, text) in ((string, string)[])[("Gear", "设置"), ("Trophy", "排行榜"), ("Mail", "邮件"), ("Information", "制作人员")]
        )
            tray.AddMenu(text, icon, text, static () => { });
        ExpandableButton
            .Create(canvas, Frame.At(Frame.BottomLeft, 30, 30, 110, 110), "Bell", "公告")
            .AddMenu("Mail", "Mail", "邮件", static () => { })
            .News = 120;
        // The tray opens a frame after it was built, and the 0.4 seconds that follow are its time
        // to unfold.
        yield return Wait.Frame;
        tray.Show();
        yield return Wait.Seconds(0.4f);
    }

    /// <summary>Everything that can be touched, in one dialog.</summary>
    public static IEnumerator<Wait> Controls(string content)
    {
        Vistas.Stand(content, "Terrace");
        var canvas = Canvas.Create("controls").Object;
        Kit.Cover(canvas, "shade", Color.Hex("2A282690"));
        var card = Kit.Picture(canvas, "Plate_Parchment", Frame.Sized(640, 1060)).Object;
        Kit.Text(card, "设置", Frame.Above(90, -24), 64, Kit.Gold);
        // Takes the card and all on it away; the shade belongs to the canvas and stays.
        Kit.IconButton(card, "Button_Red", Frame.At(Frame.TopRight, 12, 12, 84, 84), "Close", card.Destroy);
        // One line tells the last change: the sliders, the first switch and the name field write
        // to it, so it is made before them.
        var sum = Kit.Text(card, "", Frame.Below(44, 24, 40), 30, Kit.Quiet);
        string[] rows = ["音乐", "音效", "灵敏度"];
        // Rows lie 84 apart: -140, -224 and -308, with the sliders at 0.3, 0.6 and 0.9. The row of
        // the switches follows in the same step at -392.
        for (int i = 0; i < rows.Length; i++)
        {
            Kit.Text(card, rows[i], Frame.At(Frame.TopLeft, 48, -140 - i * 84, 130, 50), 36, Kit.Quiet, Frame.Left);
            Kit.Slider(card, Frame.At(Frame.TopLeft, 190, -148 - i * 84, 390, 34), 0.3f + i * 0.3f, value => sum.Write(value, "0.00"));
        }
        Kit.Text(card, "通知", Frame.At(Frame.TopLeft, 48, -392, 130, 50), 36, Kit.Quiet, Frame.Left);
        Kit.Switch(card, Frame.At(Frame.TopLeft, 190, -386, 110, 60), true, value => sum.Text = value ? "开" : "关");
        Kit.Switch(card, Frame.At(Frame.TopLeft, 320, -386, 110, 60), false);
        var name = Kit.Input(card, Frame.At(Frame.Top, 0, -470, 544, 68), "请输入名字");
        name.Submitted = text => sum.Text = text;
        var mail = Kit.Input(card, Frame.At(Frame.Top, 0, -552, 544, 130), "", hasLines: true);
        mail.Text = "跑得越远,能量槽越快充满。每日挑战已完成!";
        mail.Activate();

        var list = Kit.List(card, Frame.At(Frame.Top, 0, -700, 544, 260), Layout.Column(10, widens: true));
        for (int i = 1; i <= 12; i++)
        {
            var row = Kit.Picture(list.Content!.Object, i == 1 ? "Card_Gold" : "Card_Wood", Frame.At(Frame.Top, 0, 0, 100, 76)).Object;
            Kit.Picture(row, i == 1 ? "GoldRank" : "You", Frame.At(Frame.Left, 14, 0, 56, 56));
            Kit.Text(row, $"第 {i} 名", Frame.Fill(86, 8, 200, 8), 30, Kit.Pale, Frame.Left);
            // The points fall from row to row: 250,000, then 125,000, then 83,333 by whole
            // division.
            Kit.Text(row, (250_000 / i).ToString("#,##0"), Frame.Fill(250, 8, 20, 8), 32, Kit.Gold, Frame.Right);
        }
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>What the game says when it has no interface yet.</summary>
    public static IEnumerator<Wait> Notice(string content)
    {
        Vistas.Stand(content, "Terrace");
        ErrorHandler.ShowOverPicture(new(0, "不能保存进度!", "请释放设备上的空间来保存游戏进度!", "无须保存并继续", null));
        yield return Wait.Frame;
    }

    /// <summary>Every sprite of the interface, the icons again as small as they get, and a model among them.</summary>
    public static IEnumerator<Wait> Icons(string content)
    {
        Vistas.Stand(content, "Terrace");
        var canvas = Canvas.Create("icons").Object;
        canvas.Add(new Shade { Tint = Color.Hex("6A5A48") });
        var atlas = Resources.Load<SpriteAtlas>("Interface/Icons")!;
        int plates = 0,
            icons = 0;
        // Names that share one place in the atlas are drawn once. Sliced sprites and those
        // narrower than 168 go to the plates on top, four in a row; the others are icons.
        foreach (var sprite in atlas.Sprites.DistinctBy(static s => (s.X, s.Y)))
            if (sprite.IsSliced || sprite.Width < 168)
                Put(sprite, plates % 4 * 170 - 265, 590 - plates++ / 4 * 62, 160, 56);
            else
            {
                Put(sprite, icons % 12 * 58 - 319, 190 - icons / 12 * 58, 56, 56);
                // Arguments are worked out from left to right, so icons may rise in the last place
                // where it is read. Both sizes thus use one number: icon 25 stands at (-261, 74)
                // above and at (-158, -455) here.
                Put(sprite, icons % 20 * 35 - 333, -420 - icons++ / 20 * 35, 32, 32);
            }
        // Models and sparks can stand in the interface, too.
        var front = Add(canvas, "front", Frame.At(Frame.Middle, 290, -320, 0, 0));
        var chest = SceneObject.Instantiate(Resources.Load<SceneObject>("Models/Chest")!, front);
        (chest.LocalScale, chest.LocalAngles) = (new(90), new(0, 200, 0));
        front
            .Add(
                new ParticleSystem
                {
                    Rate = 60,
                    Life = new(0.5f, 1),
                    StartSpeed = new(100, 300),
                    StartSize = new(10, 24),
                    Gravity = 40,
                    Spread = 60,
                    SizeOverLife = [1, 0],
                    Spark = Spark.Star,
                    Shines = true,
                }
            )
            .Play();
        front.Add(new InFront());
        // As long as the longest Life of a spark, so the stream has filled up when the steps end.
        yield return Wait.Seconds(1);

        void Put(Sprite sprite, float x, float y, float width, float height) =>
            Add(canvas, sprite.Name, Frame.At(Frame.Middle, x, y, width, height))
                .Add(new Picture { Sprite = sprite, KeepsAspect = !sprite.IsSliced });
    }

    /// <summary>All remote images that ship with the game.</summary>
    public static IEnumerator<Wait> Images(string content)
    {
        Workbench.Mount(content);
        SceneObject.Create("camera").Add(new Camera { Background = Color.Hex("8A7458") });
        var canvas = Canvas.Create("images").Object;
        // Counts images, not files, since an atlas can bring several. Eight stand in a row, 88
        // apart: image 9 lies at (-220, 492).
        int i = 0;
        // The words are looked for in the whole path, so a folder name is enough; sorting keeps
        // the layout the same from run to run.
        foreach (
            string file in Directory
                .EnumerateFiles(content, "*.kelda3d", SearchOption.AllDirectories)
                .Where(f => f.Contains("WebTextures") || f.Contains("Collectables") || f.Contains("Characters"))
                .Order()
        )
        {
            var main = Bundle.Open(Path.GetFileName(file), file, out _)?.Main;
            // A texture stands for itself, and an atlas gives the textures of its sprites, as does
            // a character through its portraits. A bundle that did not open or holds something
            // else gives an empty list and is passed over.
            foreach (
                var image in main is Texture texture ? [texture]
                : (main as SpriteAtlas ?? (main as SceneObject)?.Get<Zephyrine.CharacterDeathData>()?.DeathPortraitSpriteAtlas) is { } atlas
                    ? atlas.Sprites.ConvertAll(s => s.Texture!)
                : new List<Texture>()
            )
                Add(canvas, image.Name, Frame.At(Frame.Middle, i % 8 * 88 - 308, 580 - i++ / 8 * 88, 86, 86))
                    .Add(new Picture { Image = image, KeepsAspect = true });
        }
        yield return Wait.Frame;
    }

    /// <summary>
    /// Gives the node a frame and nothing to see; the caller adds the label, picture or shade to
    /// what comes back.
    /// </summary>
    static SceneObject Add(SceneObject parent, string name, Frame frame)
    {
        var node = SceneObject.Create(name, parent);
        node.Add(new Area { Frame = frame });
        return node;
    }
}

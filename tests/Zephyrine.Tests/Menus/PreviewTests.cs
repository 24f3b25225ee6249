/*
 * Runs menu widgets in a small world of their own and checks what a player would see and touch. A
 * test builds a widget on a fresh canvas, then alternates between queuing input on Input.Current
 * and stepping the world with Tick, because a widget takes in a finger's state as frames pass.
 * Positions are given in page units around the middle of the screen and turned into pixels by
 * Screen.Current. Results are read from the nodes themselves: their boxes, rotation, labels and
 * active state. Touch, at the end of the class, is the shared tap for tests that press buttons;
 * the tests of swipes and flicks send their own frames.
 */
namespace Zephyrine.Tests;

public sealed class PreviewTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no case sees the nodes or
    /// input of another; Dispose ends the world after it.
    /// </summary>
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>Wherever a model has its feet and however large it is, it is seen whole and turns in its place.</summary>
    [Theory]
    [InlineData(0.1f, 0, 0)]
    [InlineData(40, 3, -7)]
    public void A_model_of_any_size_is_shown_whole_and_centred_on_its_page(float size, float right, float up)
    {
        var model = new SceneObject("model");
        // The corners span a box of size by size/2 by size/4 that starts at (right, up, 0), so the
        // model's origin is not its middle. With 40, 3 and -7 the box runs from 3 to 43 across and
        // from -7 to 13 upwards.
        var mesh = new Mesh { Positions = [new(right, up, 0), new(right + size, up + size / 2, 0), new(right, up, size / 4)] };
        model.Add(new MeshRenderer { Mesh = mesh });
        var view = Kit.Model(Canvas.Create("canvas").Object, Frame.Fill(), model, share: 0.5f);
        var shown = view.Model!;
        for (int turn = 0; turn < 3; turn++)
        {
            var corners = mesh.Positions.Select(shown.ToWorld).ToArray();
            // The first two corners share their depth, so across the page their distance is the
            // width times the cosine of the angle turned. Dividing by that cosine gives back the
            // full width, which a share of 0.5 makes half the view's height.
            Assert.Equal(
                view.Height / 2,
                Vector3.Distance(corners[0] with { Y = 0, Z = 0 }, corners[1] with { Y = 0, Z = 0 })
                    / MathF.Abs(MathF.Cos(float.DegreesToRadians(view.Heading + 60 * turn))),
                0.01f
            );
            // This is the centre of the box, (23, 3, 5) for the second case, measured from the
            // node above the turning one. It keeps its place through the turns only if the model
            // hangs with its centre on the axis.
            var middle = shown.ToWorld(new(right + size / 2, up + size / 4, size / 8)) - shown.Parent!.Parent!.Position;
            Assert.Equal(0, Vector3.Distance(middle, new(0, view.Middle, 0)), 0.01f);
            // The passes look at the model after 0, 60 and 120 degrees, which is what 60 * turn
            // counts above.
            shown.Parent.Turn(Vector3.UnitY, 60);
        }
    }

    /// <summary>The flick ends before the finger is lifted, as all do.</summary>
    [Fact]
    public void A_flicked_model_turns_on_until_it_is_touched()
    {
        var view = Kit.Model(Canvas.Create("canvas").Object, Frame.Fill(), new SceneObject("model"));
        _world.Tick();
        // The model itself stays still within its parent; the parent is what turns, so its
        // rotation is watched.
        var table = view.Model!.Parent!;
        Input.Current.Touch(0, Screen.Current.ToPixels(default));
        _world.Tick();
        // Five frames of 20 units each give the finger a speed. The lift then comes at 100, where
        // the last drag ended, so its own frame holds no movement and the speed has to come from
        // the frames before.
        for (int x = 20; x <= 100; x += 20)
        {
            Input.Current.Drag(0, Screen.Current.ToPixels(new(x, 0)));
            _world.Tick();
        }
        Input.Current.Lift(0, Screen.Current.ToPixels(new(100, 0)));
        _world.Tick();
        Assert.True(IsTurning());
        for (int i = 0; i < 300; i++)
            _world.Tick();
        Assert.True(IsTurning());
        // The finger is only laid down and does not move, so the touch alone has to stop the
        // turning.
        Input.Current.Touch(0, Screen.Current.ToPixels(default));
        _world.Tick();
        Assert.False(IsTurning());

        // Compares two neighbouring frames, and so moves the world on by one frame with each call.
        bool IsTurning()
        {
            var before = table.LocalRotation;
            _world.Tick();
            return table.LocalRotation != before;
        }
    }

    [Fact]
    public void An_expanded_tray_of_buttons_closes_when_anything_else_is_touched()
    {
        string[] plates = ["Button_Wood", "Button_Green", "Card_Wood", "Plate_Wood"];
        Resources.Put("Interface/Plates", new SpriteAtlas { Sprites = [.. plates.Select(name => new Sprite { Name = name, Left = 1 })] });
        var canvas = Canvas.Create("canvas").Object;
        // The outer button adds 1 and the one in the tray adds 10, so a single number tells which
        // were pressed and how often.
        int clicks = 0;
        var tray = ExpandableButton.Create(canvas, Frame.At(Frame.BottomRight, -20, 20, 100, 100), "List", "x");
        Kit.Button(canvas, "Button_Green", Frame.At(Frame.Top, 0, -20, 300, 100), () => clicks++);
        var inside = tray.AddMenu("x", "Gear", "x", () => clicks += 10);
        _world.Tick();

        // Heights count upwards from the middle: the tray at the bottom is met at -570, the button
        // at the top at 570.
        Touch(new(300, -570));
        Assert.True(tray.IsExpanded);
        // The first touch outside is spent on closing the tray, so the button beneath it does not
        // count a click. The same touch repeated with the tray closed does count.
        Touch(new(0, 570));
        Assert.Equal((false, 0), (tray.IsExpanded, clicks));
        Touch(new(0, 570));
        Touch(new(300, -570));
        // The box is read after the tray has opened, when the button has its place there. Its
        // click brings the sum to 1 + 10 and closes the tray as well.
        Touch(inside.Object.Area!.WorldBox.Middle);
        Assert.Equal((false, 11), (tray.IsExpanded, clicks));
    }

    [Fact]
    public void A_tray_of_buttons_still_shows_its_news_after_another_page()
    {
        var page = Canvas.Create("canvas").Object;
        ExpandableButton
            .Create(page, Frame.At(Frame.BottomRight, -20, 20, 100, 100), "List", "x")
            .AddMenu("x", "Gear", "x", () => { })
            .News = 2;
        var icons = page.Below<SpriteIterator>()!;
        // The third step is the one at risk: hiding the page stops the iteration, and showing it
        // again has to start it anew without the news being set a second time.
        foreach (bool isShown in (bool[])[true, false, true])
        {
            page.Active = isShown;
            _world.Tick();
            Assert.Equal(isShown, icons.IsIterating);
        }
    }

    /// <summary>The last movement tells where the player wanted to go.</summary>
    [Theory]
    [InlineData(RunnerFTUEStep.Potrait, 120, 60, true)]
    [InlineData(RunnerFTUEStep.Potrait, -120, -60, false)]
    [InlineData(RunnerFTUEStep.Unlock, -60, -120, false)]
    [InlineData(RunnerFTUEStep.Unlock, 0, 0, true)]
    public void A_page_explains_a_swipe_or_press_until_the_player_has_done_it(RunnerFTUEStep step, float first, float last, bool isDone)
    {
        var guide = RunnerScreenFTUEUI.Create(Canvas.Create("canvas").Object, Frame.Sized(600, 200), Frame.Sized(600, 200));
        bool done = false;
        guide.UpdateFTUE("", () => done = true, step);
        _world.Tick();
        Input.Current.Touch(0, Screen.Current.ToPixels(default));
        _world.Tick();
        // Both numbers are places, not distances. From 120 to 60 the last movement goes left and
        // completes the first step, though the finger ends right of its start; from -120 to -60 it
        // goes right and does not. The Unlock step wants a press, so a finger that stays at 0
        // completes it and a swipe does not.
        foreach (float way in (float[])[first, last])
        {
            Input.Current.Drag(0, Screen.Current.ToPixels(new(way, 0)));
            _world.Tick();
        }
        Input.Current.Lift(0, Screen.Current.ToPixels(new(last, 0)));
        _world.Tick();
        Assert.Equal(isDone, done);
    }

    /// <summary>A chest asks to be tapped, so a tap in its middle has to count.</summary>
    [Fact]
    public void A_reward_chest_opens_wherever_it_is_clicked()
    {
        Resources.Put("Models/Chest", new SceneObject("chest"));
        Resources.Put("Interface/Plates", new SpriteAtlas { Sprites = [new Sprite { Name = "Button_Green", Left = 1 }] });
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        UGUIRewardDialogWidget.Open("gold", [new() { Type = RewardType.Coins, Value = 5 }]);
        // The dialog gets 60 frames to appear before its boxes are read, and the opened chest 240
        // frames before Accept is pressed.
        for (int i = 0; i < 60; i++)
            _world.Tick();
        var page = ui.ActiveDialog!.Object;
        Touch(page.Find("Chest")!.Area!.WorldBox.Middle);
        for (int i = 0; i < 240; i++)
            _world.Tick();
        Touch(page.Find("Accept")!.Area!.WorldBox.Middle);
        Assert.Null(ui.ActiveDialog);
    }

    /// <summary>All keys of a chest are in the purse before the first of them is told of.</summary>
    [Theory]
    [InlineData(5, "1 more key ")]
    [InlineData(6, "2 more keys ")]
    [InlineData(4, "enough keys")]
    public void The_reward_of_a_mission_key_tells_how_many_keys_were_still_missing(int needed, string told)
    {
        Assert.True(new PromoFile().ProcessPromo(new MissionsConfigData { KeysRequiredToUnlockChest = needed }.Serialize()));
        // The 7 keys include the 3 that later rows will tell of, so this row speaks of 7 - 3 = 4.
        // With 5 needed one is missing, with 6 two, with 4 none.
        GameProfile.GetActiveUserData().MissionKeyCount = 7;
        var row = RewardRow.Create(Canvas.Create("canvas").Object, new() { Type = RewardType.MissionKey, Value = 2 }, 600, later: 3);
        Assert.Contains(told, row.Find("Note")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(RewardType.Coins, "金币满仓 本周收集6,000枚金币", true)]
    [InlineData(RewardType.Potion, "分身 x3", false)]
    public void A_reward_row_tells_what_it_was_given_for_and_does_not_repeat_its_name(RewardType type, string note, bool isTold)
    {
        RewardData reward = new()
        {
            Type = type,
            Value = 3,
            SubValue = (int)EPotiontype.Mirage,
            Note = note,
        };
        // A row without a Note node yields null, which differs from the note, so a missing label
        // and one with another text both count as not told. The potion's note is merely its name
        // and amount, hence left out.
        Assert.Equal(isTold, RewardRow.Create(Canvas.Create("canvas").Object, reward, 600).Find("Note")?.Get<Label>()?.Text == note);
    }

    /// <summary>For a feast there may be much in one pack.</summary>
    [Theory, InlineData(1), InlineData(5), InlineData(8)]
    public void Each_thing_in_a_store_pack_is_large_enough_to_be_recognised(int count)
    {
        List<ContentPackData> contents =
        [
            .. Enumerable.Range(1, count).Select(i => new ContentPackData { ContentType = RewardType.Coins, ContentValue = i }),
        ];
        var pack = FeaturedPack.Create(Canvas.Create("canvas").Object);
        pack.Show(new(new() { ProductType = DealProductType.ContentPack, Contents = contents }), "", "", "", "");
        // The boxes below are read after a frame, so that the layout has given the nodes their
        // places.
        _world.Tick();
        var sky = pack.Object.Find("Sky")!.Area!.WorldBox;
        var places = pack.Object.Find("Contents")!.Children.Select(static place => place.Area!.WorldBox).ToList();
        Assert.Equal(count, places.Count);
        Assert.All(places, place => Assert.True(place.Width > 80 && sky.Holds(place), $"{place} in {sky}"));
        // Heights grow upwards, so this keeps the whole text above the sky, without overlap.
        Assert.True(sky.Max.Y < pack.Object.Find("Text")!.Area!.WorldBox.Min.Y);
    }

    /// <summary>
    /// Taps at a place given in page units. The frame between touch and lift lets the press be
    /// noticed, and the 30 frames afterwards let the answer to it play out before the caller looks.
    /// </summary>
    void Touch(Vector2 at)
    {
        var pixel = Screen.Current.ToPixels(at);
        Input.Current.Touch(0, pixel);
        _world.Tick();
        Input.Current.Lift(0, pixel);
        for (int i = 0; i < 30; i++)
            _world.Tick();
    }
}

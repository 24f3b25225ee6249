namespace Zephyrine;

/// <summary>The totem of the day in a run: at the start how many are found, and later how long its buff still works.</summary>
/// <param name="glow">Shines while it counts the buff down.</param>
public sealed class UGUIHudDCTotem(SceneObject plate, SceneObject glow) : Component
{
    const float ShowTime = 2.5f,
        MoveTime = 1,
        Width = 170,
        Height = 72,
        DegreesPerSecond = 359 / 3f;

    /// <summary>Units below the upper edge at which it stands in the middle at first, and below the title of a region challenge or a milestone.</summary>
    const float Top = -160,
        Lower = -290;

    /// <summary>Metres of a run in which no milestone comes while it stands there.</summary>
    const float Opening = 150;

    /// <summary>The place where the totem counts the buff down.</summary>
    static readonly Vector2 _corner = new(14, -312);

    readonly RemotePicture _icon = RemotePicture.Create(plate, Frame.At(Frame.Left, 8, 3, 58, 58), "Icon");
    readonly Label _text = Kit.Text(plate, "", Frame.Fill(68, 6, 12, 4), 34, Kit.Quiet, name: "Count");
    int _seconds;

    static DailyCollectablesManager Totems => DailyCollectablesManager.Instance;

    public static UGUIHudDCTotem Create(SceneObject sheet)
    {
        var node = Kit.Node(sheet, "Totem", Frame.At(Frame.TopLeft, _corner.X, _corner.Y, Width, Height));
        var plate = Kit.Picture(node, "Plate_Pill", Frame.Fill(), "Plate", isSolid: false).Object;
        // The glow turns about its own middle.
        var middle = new Frame(Frame.Left, Frame.Left, Frame.Middle, new(37, 3), new(98));
        var glow = Rays.Create(plate, middle, Color.Hex("FFB020"), "Glow");
        glow.Add(new Turning(DegreesPerSecond));
        var totem = node.Add(new UGUIHudDCTotem(plate, glow));
        totem._text.EvenDigits = true;
        totem.Hide();
        return totem;
    }

    public void Hide()
    {
        CancelDelay();
        plate.Active = glow.Active = false;
    }

    protected override void Update()
    {
        if (ZPWorldInfo.RunnerGame is not { InProgress: true, IsIntroActive: false })
            return;
        // A buff may also be won on the way.
        if (!plate.Active && Totems.CheckIfTotemBuffActivated())
            ActivateTimer();
        if (glow.Active)
            CountDown();
    }

    /// <summary>Shows the totem only as long as there is something to find, or a buff that works.</summary>
    public void ShowCount()
    {
        if (
            ZPWorldInfo.RunnerGame is { Tutorials.IsActive: true }
            || !DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: true)
            || !Totems.AreLeft && !Totems.CheckIfTotemBuffActivated()
        )
            return;
        Hide();
        ShowIcon();
        int wanted =
            Totems.AreLeft || GameProfile.GetActiveUserData().ExtraTotemsCollected > 0
                ? Totems.WantedToday
                : DailyCollectablesManager.TotemsForDay;
        _text.Text = $"{Math.Min(Totems.FoundToday, wanted)}/{wanted}";
        bool isTaken = ZPWorldInfo.RunnerGame is { Challenge.Played: not null } or { Tally.Stats.DistanceTraveled: > Opening };
        Object.Area!.Position = new((Object.Parent!.Area!.Size.X - Width) / 2, isTaken ? Lower : Top);
        Tween.To(this, 0, 1, 0.25f, scale => plate.LocalScale = new(scale)).With(Ease.OutBack);
        Delay(ShowTime, () =>
        {
            if (Totems.CheckIfTotemBuffActivated())
                ActivateTimer();
            else
                Hide();
        });
    }

    void ShowIcon()
    {
        _icon.Show($"Totems/{GameProfile.GetActiveUserData().DCPickedTotemData.iconName}.png");
        plate.Active = true;
    }

    void ActivateTimer()
    {
        ShowIcon();
        (plate.LocalScale, glow.Active, _seconds) = (new(1), true, -1);
        var from = Object.Area!.Position;
        Tween.To(this, 0, 1, MoveTime, share => Object.Area.Position = Vector2.Lerp(from, _corner, share)).With(Ease.InOutSine);
    }

    void CountDown()
    {
        // Its last second counts: as long as the buff works, there is something to show.
        int left = (int)Math.Ceiling((Totems.GetPerkEndTime() - Time.LocalNow).TotalSeconds);
        if (left == _seconds)
            return;
        _seconds = left;
        if (left <= 0)
            Hide();
        else
            _text.Text = $"{left / 60}:{left % 60:00}";
    }
}

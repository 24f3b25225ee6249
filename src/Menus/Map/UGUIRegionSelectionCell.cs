namespace Zephyrine;

/// <summary>A place on the map: its coin, its name, and whether the player has been let in.</summary>
public sealed class UGUIRegionSelectionCell : Component
{
    public const float Size = 150;

    /// <param name="Coin">A remote image; without one nobody knows yet what is there.</param>
    /// <param name="Runner">The portrait of the player's runner, if he is there.</param>
    /// <param name="ChallengeEnd">Of the challenge that runs there now.</param>
    /// <param name="Pulses">The challenge calls for attention.</param>
    public readonly record struct Place(
        string? Coin,
        string Name,
        bool IsShown,
        bool IsOpen,
        string? Runner = null,
        DateTime? ChallengeEnd = null,
        bool Pulses = false
    );

    /// <param name="place">The middle of the coin, seen from the upper left of the map.</param>
    public static UGUIRegionSelectionCell Create(SceneObject map, Vector2 place, Action? pressed, string name)
    {
        var node = Kit.Node(map, name, new(Frame.TopLeft, Frame.TopLeft, Frame.Middle, place, new(Size)));
        if (pressed is not null)
            node.Add(new Button { Clicked = pressed });
        return node.Add<UGUIRegionSelectionCell>();
    }

    public void Show(Place place)
    {
        Object.Show(place, Draw);
        // A coin that has not come is asked for now and then.
        Object.Find("Coin")!.Get<RemotePicture>()!.Show(place.Coin);
    }

    static void Draw(SceneObject cell, Place place)
    {
        if (place.IsShown)
            Kit.Picture(cell, "Disc", Frame.Fill(-7, -7, -7, -7), "Ring");
        Kit.Picture(cell, "Disc", Frame.Fill(4, 4, 4, 4), "Face", Color.Hex("5A4634"), isSolid: true);
        var unknown = Kit.Text(cell, "?", Frame.Fill(20, 20, 20, 24), 90, Kit.Pale, name: "Unknown").Object;
        unknown.Active = string.IsNullOrEmpty(place.Coin);
        var coin = RemotePicture.Create(cell, Frame.Fill(), "Coin");
        coin.Failed = () => unknown.Active = true;
        if (!place.IsOpen)
            Kit.Picture(cell, "Lock", Frame.At(Frame.BottomRight, 4, -2, 58, 58));
        var plate = Kit.Picture(cell, "Plate_Wood", Frame.At(Frame.Bottom, 0, -42, 176, 46), "Plate").Object;
        Kit.Text(plate, place.Name, Frame.Fill(8, 4, 8, 4), 27, Kit.Pale);
        if (place.Runner is { } runner)
        {
            var pin = Kit.Picture(cell, "Disc", Frame.At(Frame.Top, 0, 44, 84, 84), "Pin", Color.Hex("3E9A1E")).Object;
            RemotePicture.Create(pin, Frame.Fill(8, 8, 8, 8)).Show(runner);
        }
        if (place.ChallengeEnd is { } end)
            DrawChallenge(cell, end, place.Pulses);
    }

    static void DrawChallenge(SceneObject cell, DateTime end, bool pulses)
    {
        // Beside the coin: neither its picture nor the runner's portrait is covered.
        var place = Frame.At(Frame.TopLeft, -78, -18, 68, 68);
        var open = RegionChallengeHelper.PushRegionChallengePage;
        var button = Kit.IconButton(cell, "Button_Blue", place, "Trophy", open, "Challenge").Object;
        Kit.Text(button, "", new(Frame.Bottom, Frame.Bottom, Frame.Top, new(0, 4), new(120, 26)), 22, Kit.Light, name: "Timer")
            .CountTo(end, kind: DateTimeKind.Utc);
        Pulse.Set(button, pulses, 1.12f);
    }
}

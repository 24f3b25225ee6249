namespace Zephyrine;

/// <summary>A place on the map: its coin, its name, and whether the player has been let in.</summary>
public sealed class UGUIRegionSelectionCell : Component
{
    public const float Size = 150;

    RemotePicture _coin = null!;
    Picture _ring = null!;
    Label _name = null!;
    SceneObject _unknown = null!,
        _lock = null!,
        _challenge = null!;
    UGUIDigitalCountdownTimer _challengeEnd = null!;
    RemotePicture _runner = null!;

    /// <param name="place">The middle of the coin, seen from the upper left of the map.</param>
    public static UGUIRegionSelectionCell Create(SceneObject map, Vector2 place, Action? pressed, string name)
    {
        var node = Kit.Node(map, name, new(Frame.TopLeft, Frame.TopLeft, Frame.Middle, place, new(Size)));
        var ring = Kit.Picture(node, "Disc", Frame.Fill(-7, -7, -7, -7), "Ring");
        var face = Kit.Picture(node, "Disc", Frame.Fill(4, 4, 4, 4), "Face");
        (face.Tint, face.CatchesTouches) = (Color.Hex("5A4634"), true);
        var unknown = Kit.Text(node, "?", Frame.Fill(20, 20, 20, 24), 90, Kit.Pale, name: "Unknown").Object;
        var coin = RemotePicture.Create(node, Frame.Fill(), "Coin");
        coin.Failed = () => unknown.Active = true;
        var shut = Kit.Picture(node, "Lock", Frame.At(Frame.BottomRight, 4, -2, 58, 58), "Lock");
        var plate = Kit.Picture(node, "Plate_Wood", Frame.At(Frame.Bottom, 0, -42, 176, 46), "Plate");
        var pin = Kit.Node(node, "Pin", Frame.At(Frame.Top, 0, 44, 84, 84));
        var disc = Kit.Picture(pin, "Disc", Frame.Fill());
        disc.Tint = Color.Hex("3E9A1E");
        if (pressed is not null)
            node.Add(new Button { Face = face, Clicked = pressed });
        var challenge = Kit.Button(
            node,
            "Button_Blue",
            Frame.At(Frame.TopLeft, -20, 10, 68, 68),
            icon: "Trophy",
            clicked: RegionChallengeHelper.PushRegionChallengePage,
            name: "Challenge"
        ).Object;
        return node.Add(
            new UGUIRegionSelectionCell
            {
                _coin = coin,
                _ring = ring,
                _unknown = unknown,
                _lock = shut.Object,
                _challenge = challenge,
                _runner = RemotePicture.Create(pin, Frame.Fill(8, 8, 8, 8)),
                _challengeEnd = Kit.Text(
                        challenge,
                        "",
                        new(Frame.Bottom, Frame.Bottom, Frame.Top, new(0, 4), new(120, 26)),
                        22,
                        Kit.Light,
                        name: "Timer"
                    )
                    .Object.Add<UGUIDigitalCountdownTimer>(),
                _name = Kit.Text(plate.Object, "", Frame.Fill(8, 4, 8, 4), 27, Kit.Pale),
            }
        );
    }

    /// <param name="coin">A remote image; without one nobody knows yet what is there.</param>
    /// <param name="isHere">The player's runner is there.</param>
    /// <param name="challenge">Runs there now.</param>
    /// <param name="pulses">It calls for attention.</param>
    public void Show(
        string? coin,
        string name,
        bool isShown,
        bool isOpen,
        bool isHere,
        RegionChallengeData? challenge = null,
        bool pulses = false
    )
    {
        _unknown.Active = string.IsNullOrEmpty(coin);
        _coin.Show(coin);
        _name.Text = name;
        (_ring.Object.Active, _lock.Active) = (isShown, !isOpen);
        _runner.Object.Parent!.Active = isHere;
        _challenge.Active = challenge is not null;
        if (challenge is not null)
            _challengeEnd.StartCountdownTimer(challenge.EndDate, DateTimeKind.Utc);
        Pulse.Set(_challenge, pulses, 1.12f);
        if (isHere)
            _runner.Show(CharacterManager.ActiveCharacterData?.BuildPortraitURL());
    }
}

namespace Zephyrine;

/// <summary>A key that does what a button does, written on it: in a run both hands have their work on the keyboard.</summary>
public sealed class KeyCap : Component
{
    const float Side = 42;

    Button _button = null!;
    Key _key;

    /// <param name="x">Units from the button's upper left corner.</param>
    public static void Put(Button button, Key key, float x = -6, float y = 8)
    {
        var cap = Kit.Picture(button.Object, "Disc", Frame.At(Frame.TopLeft, x, y, Side, Side), "Key");
        (cap.Tint, cap.CatchesTouches) = (Color.Hex("3E2A1C"), false);
        string letter = key.ToString().Replace("Digit", "");
        Kit.Text(cap.Object, letter, Frame.Fill(2, 2, 2, 2), 28, Kit.Light, name: "Letter");
        var self = button.Object.Add<KeyCap>();
        (self._button, self._key) = (button, key);
    }

    protected override void Update()
    {
        if (Input.IsPressed(_key) && _button.CanAnswer)
            _button.Press();
    }
}

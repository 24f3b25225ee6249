namespace Zephyrine;

/// <summary>A key that does what a button does, written on it: in a run both hands have their work on the keyboard.</summary>
public sealed class KeyCap(Button button, Key key) : Component
{
    const float Side = 42;

    /// <param name="x">Units from the button's upper left corner.</param>
    public static void Put(Button button, Key key, float x = -6, float y = 8)
    {
        Write(button, key.ToString().Replace("Digit", ""), x, y);
        button.Object.Add(new KeyCap(button, key));
    }

    /// <summary>Only names the key, for a button whose page reads the keys itself.</summary>
    public static void Write(Button button, string key, float x = -6, float y = 8)
    {
        var cap = Kit.Picture(button.Object, "Disc", Frame.At(Frame.TopLeft, x, y, Side, Side), "Key", Color.Hex("3E2A1C"));
        Kit.Text(cap.Object, key, Frame.Fill(2, 2, 2, 2), 28, Kit.Light, name: "Letter");
    }

    protected override void Update()
    {
        if (Input.IsPressed(key) && button.CanAnswer)
            button.Press();
    }
}

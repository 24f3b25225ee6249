namespace Zephyrine;

/// <summary>
/// Has something told anew each second while its object is shown, so that an open page shows what a page opened now would: offers
/// begin and end, midnight passes, and letters, another copy of the save or another configuration arrive meanwhile. What it tells
/// moves nothing that still holds.
/// </summary>
public sealed class EachSecond(Action tell) : Component
{
    float _since;

    protected override void Update()
    {
        if ((_since += Clock.Step) >= 1)
            Tell();
    }

    void Tell()
    {
        _since = 0;
        tell();
    }

    /// <summary>Tells anew at once all that is shown on a page.</summary>
    public static void TellNow(SceneObject page)
    {
        foreach (var part in page.AllBelow<EachSecond>())
            if (part.IsOn)
                part.Tell();
    }
}

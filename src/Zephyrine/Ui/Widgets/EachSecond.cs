namespace Zephyrine;

/// <summary>Has something told anew each second while its object is shown: offers run out, and letters or another copy of the save arrive meanwhile.</summary>
public sealed class EachSecond(Action tell) : Component
{
    float _since;

    protected override void Update()
    {
        if ((_since += Clock.Step) < 1)
            return;
        _since = 0;
        tell();
    }
}

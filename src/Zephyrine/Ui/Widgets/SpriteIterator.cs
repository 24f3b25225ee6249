/*
 * Changes the sprite of the picture on its own object in an endless loop of waiting, fading out,
 * swapping and fading in. IterateSprites and Disabled both go through ClearAll, which stops the
 * loop and restores the default icon, so after being disabled it has to be started again.
 */
namespace Zephyrine;

/// <summary>Shows several icons in turn on one picture, as when a button has news of several kinds.</summary>
public sealed class SpriteIterator : Component
{
    const float SecondsForEach = 2.5f,
        FadeTime = 0.2f;

    public Sprite? DefaultSprite;

    IReadOnlyList<Sprite?> _sprites = [];

    public bool IsIterating => _sprites.Count > 0;

    /// <summary>Begins with the default icon; without any sprites it stays.</summary>
    public void IterateSprites(IReadOnlyList<Sprite?> sprites)
    {
        ClearAll();
        _sprites = sprites;
        if (sprites.Count > 0)
            Run(Iterate(), nameof(Iterate));
    }

    public void ClearAll()
    {
        StopSteps(nameof(Iterate));
        _sprites = [];
        Fade(to: 1);
        if (Object.Get<Picture>() is { } icon)
            icon.Sprite = DefaultSprite;
    }

    protected override void Disabled() => ClearAll();

    IEnumerator<Wait> Iterate()
    {
        // With three sprites i runs 0, 1, 2, 0. The remainder never divides by zero, as the loop
        // starts only with a sprite in the list.
        for (int i = 0; ; i = (i + 1) % _sprites.Count)
        {
            yield return Wait.RealSeconds(SecondsForEach);
            Fade(to: 0);
            // Waits out the fade, so the swap happens while the icon is invisible.
            yield return Wait.RealSeconds(FadeTime);
            if (Object.Get<Picture>() is { } icon)
                icon.Sprite = _sprites[i];
            Fade(to: 1);
        }
    }

    void Fade(float to)
    {
        if (Object.Get<Picture>() is not { } icon || icon.Tint.A == to)
            return;
        float from = icon.Tint.A;
        Tween.To(icon, from, to, FadeTime, alpha => icon.Tint = icon.Tint with { A = alpha }).With(Ease.Linear);
    }
}

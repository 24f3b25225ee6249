namespace Zephyrine;

/// <summary>Shows several icons in turn on one picture, as when a button has news of several kinds.</summary>
public sealed class SpriteIterator : Component
{
    const float SecondsForEach = 2.5f,
        FadeTime = 0.2f;

    public Sprite? DefaultSprite;

    IReadOnlyList<Sprite?> _sprites = [];

    public bool IsIterating => _sprites.Count > 0;

    /// <summary>Begins with the default icon; without any sprites it stays. The same ones as before go on.</summary>
    public void IterateSprites(IReadOnlyList<Sprite?> sprites)
    {
        if (sprites.SequenceEqual(_sprites))
            return;
        ClearAll();
        _sprites = sprites;
        if (sprites.Count > 0)
            Run(Iterate(), nameof(Iterate));
    }

    public void ClearAll()
    {
        StopSteps(nameof(Iterate));
        _sprites = [];
        if (Object.Get<Picture>() is not { } icon)
            return;
        icon.Sprite = DefaultSprite;
        UIUtilities.FadeIn(icon, inFadeDuration: FadeTime);
    }

    protected override void Disabled() => ClearAll();

    IEnumerator<Wait> Iterate()
    {
        for (int i = 0; ; i = (i + 1) % _sprites.Count)
        {
            yield return Wait.RealSeconds(SecondsForEach - FadeTime);
            if (Object.Get<Picture>() is not { } icon)
                yield break;
            UIUtilities.FadeOut(icon, inFadeDuration: FadeTime);
            yield return Wait.RealSeconds(FadeTime);
            icon.Sprite = _sprites[i];
            UIUtilities.FadeIn(icon, inFadeDuration: FadeTime);
        }
    }
}

namespace Content;

/// <summary>Everything that the game can play, made anew from its recipes.</summary>
public static class SoundLibrary
{
    /// <summary>Both modes of the game ask for the same effects, each in a folder of its own.</summary>
    static readonly string[] _folders = ["ZP1Sound/", "Sound/"];

    public static readonly Recipe Recipe = new("Sounds", () =>
        from sound in All()
        from folder in sound.Name.Contains('/') ? [""] : _folders
        select (folder + sound.Name, (Thing)sound)
    );

    public static IEnumerable<SoundRecipe> Effects =>
        [.. PickupSounds.All, .. RunSounds.All, .. RunSounds.Body, .. EndingSounds.All, .. VoiceSounds.All, .. PlaceSounds.All];

    /// <summary>Whether an effect is always at hand. Sounds of places come with their zones, but water also carries the runner.</summary>
    static bool IsForAll(SoundRecipe effect) => effect.Name == "waterLoopC" || !PlaceSounds.All.Contains(effect);

    /// <summary>All sounds and music that are asked for by name, made side by side on all cores.</summary>
    public static IEnumerable<Sound> All()
    {
        Func<Sound>[] all =
        [
            Music.Run,
            Music.Menu,
            Music.Jingle,
            .. Effects.Where(IsForAll).Select<SoundRecipe, Func<Sound>>(e => () => Make(e)),
        ];
        return all.AsParallel().AsOrdered().Select(make => make());
    }

    /// <summary>Each sound has its own small differences, and the same ones in every build.</summary>
    public static Sound Make(SoundRecipe effect)
    {
        int seed = effect.Name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        Sound[] takes = [.. Enumerable.Range(seed, effect.Takes).Select(s => Master.Finish(effect, effect.Make(new Random(s))))];
        takes[0].OtherTakes = takes[1..];
        return takes[0];
    }
}

/*
 * Runs a PetMood for 20 seconds and checks the frames with shut lids and the widest turns of the
 * neck.
 */
namespace Zephyrine.Tests;

public sealed class PetMoodTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_pet_looks_about_and_closes_its_eyes_only_to_blink()
    {
        var pet = SceneObject.Create("pet");
        var (neck, lids) = (SceneObject.Create("neck", pet), SceneObject.Create("lids", pet));
        pet.Add(
            new PetMood
            {
                Neck = neck,
                Lids = lids,
                Most = 50,
            }
        );
        var (shut, left, right) = (0, 0f, 0f);
        const int seconds = 20;
        for (int i = 0; i < seconds * 60; i++)
        {
            _world.Tick();
            shut += lids.LocalScale.Y > 0.5f ? 1 : 0;
            (left, right) = (MathF.Min(left, neck.Forward.X), MathF.Max(right, neck.Forward.X));
        }
        // For 20 seconds this allows 20 to 160 shut frames, or 1 to 8 in each second on average,
        // so the eyes are neither fixed open nor closed for long.
        Assert.InRange(shut, seconds, seconds * 8);
        Assert.True(left < -0.3f && right > 0.6f, $"{left} {right}");
    }
}

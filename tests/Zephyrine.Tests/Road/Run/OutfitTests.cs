/*
 * Checks that what a character wears appears on the runner's model. The test first fills the
 * shared managers and the active character, then lets ChangeRunner build the model from them, and
 * looks up the hat and the pet under the bones. The pet is then followed through a zone's clips, a
 * jump, a pause and hiding, to show that it keeps step with the runner.
 */
using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine.Tests;

public class OutfitTests
{
    const int Hat = 3,
        TooLarge = 4,
        Pet = 7;

    [Fact]
    public void A_runner_wears_a_hat_that_fits_him_and_his_pet_trots_along()
    {
        using var kit = new RunKit();
        var body = new SceneObject("Rook");
        body.Add(new AnimationPlayer { Clips = [new Clip { Name = "Default", Length = 1 }] });
        foreach (string bone in (string[])["Bone Head", "Bone Root"])
            new SceneObject(bone).SetParent(body, keepWorld: false);
        // The keys are attachment ids. Id 3 must come out with a scale of 0.8 and a height of 0.1;
        // the size 0 of id 4 must leave nothing on the head bone, which Assert.Single checks
        // below.
        Resources.Put(
            AttachmentManager.PlacementResource,
            new TextAsset { Text = """{"3":[{"C":0,"S":0.8,"O":[0,0.1,0]}],"4":[{"C":0,"S":0}]}""" }
        );
        foreach (int id in (int[])[Hat, TooLarge])
            AttachmentManager.SharedInstance.Put(new() { BundleInfo = { AttachmentId = id }, Prefab = Thing("hat " + id) });
        PetManager.SharedInstance.Put(new() { BundleInfo = { PetId = Pet }, Prefab = Thing("pet") });
        var wearer = GameProfile.GetActiveUserData().GetActiveCharacter()!;
        wearer.SetCurrentAttachment(Head, Hat);
        wearer.SetCurrentAttachment(Hair, TooLarge);
        wearer.SetCurrentPet(Root, Pet);
        // The pet plays the clip that PetName gives. The default animation is mapped to Trot,
        // while a jump keeps its own name and so finds the clip Jump made in Thing.
        foreach (var clip in kit.Runner.Object.Get<RunnerAnimations>()!.ZPAnimationClips)
            clip.PetName = clip.CoreAnim == CoreAnims.Default ? "Trot" : clip.CoreAnim.ToString();

        // Twice, as when something is put on: nothing stays of the first time.
        for (int i = 0; i < 2; i++)
            kit.Game.Stage.ChangeRunner(new() { BundleInfo = { CharacterID = 0 }, GameDataPrefab = body });
        var model = kit.Runner.ModelObject!;
        var hat = Assert.Single(model.Find("Bone Head")!.Children);
        Assert.Equal(("hat 3(Clone)", 0.8f, 0.1f), (hat.Name, hat.LocalScale.X, hat.LocalPosition.Y));
        var pet = Assert.Single(model.Find("Bone Root")!.Children).Get<AnimationPlayer>()!;
        Assert.True(pet.IsPlaying("Trot"));

        // A zone has clips for the runner alone.
        var figure = kit.Runner.Body;
        figure.AddZoneAnimationsToRegionList(9, new() { ZPAnimationClips = [new() { CoreAnim = CoreAnims.Default, Name = "Ride" }] });
        figure.SetCurrentAnimMap(9);
        figure.PlayAnimation(CoreAnims.Default, queued: true);
        kit.Tick(2);
        Assert.True(pet.IsPlaying("Trot"));
        figure.SetAnimMap();

        kit.Start().Press(Key.Up);
        kit.Tick(10);
        Assert.True(pet.IsPlaying("Jump"));
        kit.Game.PauseGame();
        // The speed of Trot is read although Jump was started last, so the pause has to reach more
        // than the latest clip.
        Assert.Equal(0, pet["Trot"]!.Speed);
        kit.Game.ResumeGame();
        kit.Until(() => !kit.Game.IsPaused);
        Assert.InRange(pet["Trot"]!.Speed, 0.7f, 1);
        kit.Runner.SetVisible(false);
        Assert.False(pet.Object.Get<MeshRenderer>()!.IsEnabled || hat.Get<MeshRenderer>()!.IsEnabled);
        Assert.Empty(kit.Complaints);
    }

    static SceneObject Thing(string name)
    {
        var thing = new SceneObject(name);
        thing.Add(new MeshRenderer());
        thing.Add(
            new AnimationPlayer
            {
                Clips =
                [
                    new Clip
                    {
                        // Trot loops because it must still be playing after several ticks.
                        Name = "Trot",
                        Length = 1,
                        Wrap = Wrap.Loop,
                    },
                    new Clip { Name = "Jump", Length = 1 },
                ],
            }
        );
        return thing;
    }
}

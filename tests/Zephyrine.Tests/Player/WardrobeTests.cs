/*
 * Checks what a player can put on and take along: hats, pets and characters, from the managers
 * that list them down to the hat object in the scene. The bundle tests work in a fixed order: Hat
 * packs and registers a hat, Rebuild makes the manager take up what was registered, and a load
 * request is then answered over the following ticks, which the local Await and Until functions
 * supply. The other tests fill the shared managers or the active profile directly and read the
 * answer at once. The last two build a small scene and watch how a hat behaves in it.
 */
using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine.Tests;

public sealed class WardrobeTests : BundleKit
{
    /// <summary>
    /// Asked anew at each use; a static field would hold on to whatever profile was active when it
    /// was first read.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>
    /// Registers a hat under the given id, or replaces the one that has it. With ships false the
    /// hat is listed as shipped but has no bundle behind it, so a request to load it fails.
    /// </summary>
    AttachmentBundleInfo Hat(int id, bool ships = true)
    {
        AttachmentBundleInfo info = new()
        {
            AttachmentId = id,
            DisplayName = "Hat " + id,
            BundleName = "Hat" + id,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
        };
        var record = new SceneObject("record");
        record.Add(new CharacterAttachmentData { Prefab = new("hat") });
        if (ships)
            Put("shipped", info, Pack(record));
        // The bundle is put in place before the manager hears of the hat. A refused registration
        // ends the test here instead of showing up later as a load that never comes.
        Assert.True(AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(info));
        return info;
    }

    [Fact]
    public void Hats_are_in_memory_only_while_they_are_worn_or_shown()
    {
        var hats = AttachmentManager.SharedInstance;
        List<string> told = [];
        hats.Loaded += id => told.Add($"here {id}");
        hats.Failed += id => told.Add($"failed {id}");
        foreach (int id in (int[])[2, 5, 6])
            Hat(id, ships: id != 6);
        // Hat 5 is worn before Rebuild, and that alone must bring it in: no load request stands
        // between here and "here 5".
        Player.GetActiveCharacter()!.SetCurrentAttachment(Head, 5);
        hats.Rebuild();
        Await("here 5");
        // Without unloading the old, hat 5 stays in memory while hat 2 is fetched for show.
        hats.LoadAttachmentById(2, inPriority: true, inUnloadOld: false);
        hats.LoadAttachmentById(6, inPriority: false, inUnloadOld: false);
        Await("here 2", "failed 6");
        // What failed is not asked for again by itself; what is here is not announced again.
        hats.LoadAttachmentById(2, inPriority: false, inUnloadOld: false);
        // With nothing expected, this runs ten ticks and demands silence.
        Await();
        // Items holds one entry more than the three hats registered here. It comes first and
        // counts as loaded throughout; then follow 2, 5 and 6.
        Assert.Equal([true, true, true, false], hats.Items.Select(i => i.IsLoaded));
        // The record in the bundle has no display name, so "Hat 2" has to come from the registered
        // info.
        Assert.Equal("Hat 2", AttachmentManager.GetCharacterAttachmentData(2)!.DisplayName);
        // Syncing keeps what is worn and drops the rest: hat 2 was only shown and goes, hat 5
        // stays.
        hats.SyncActiveAttachments();
        Assert.Equal([true, false, true, false], hats.Items.Select(i => i.IsLoaded));

        // Ticks until enough messages came, and then until ten ticks are used up, so that a
        // surplus message is caught too. After 5000 ticks it gives up, and the comparison shows
        // what did come. The order counts, and the list is emptied for the next call.
        void Await(params string[] expected)
        {
            for (int i = 0, rest = 10; i < 5000 && rest > 0; i++)
            {
                Game.Tick();
                if (told.Count >= expected.Length)
                    rest--;
            }
            Assert.Equal(expected, told);
            told.Clear();
        }
    }

    [Fact]
    public void A_menu_keeps_and_gets_its_hats_when_a_new_configuration_comes()
    {
        var hats = AttachmentManager.SharedInstance;
        Hat(2);
        Hat(5);
        hats.Rebuild();
        hats.LoadAttachmentById(2, inPriority: false, inUnloadOld: false);
        Until(() => hats.GetItem(2)!.IsLoaded);
        // Held across the second Rebuild, as an open menu would hold it; it must still be alive at
        // the end.
        var shown = hats.GetItem(2)!.Prefab;
        // No tick runs before the second Rebuild, so this request is still waiting when the
        // configuration changes and must be answered all the same.
        hats.LoadAttachmentById(5, inPriority: false, inUnloadOld: false);

        Hat(2);
        Hat(5);
        hats.Rebuild();
        // The item is looked up on each pass, not kept from before Rebuild.
        Until(() => hats.GetItem(5)!.IsLoaded);
        Assert.True(shown.IsAlive());

        void Until(Func<bool> condition)
        {
            // The condition is tested before the first tick, so one that already holds costs no
            // time.
            for (int i = 0; !condition(); i++)
            {
                Assert.True(i < 5000, "it never came");
                Game.Tick();
            }
        }
    }

    [Fact]
    public void Pets_and_characters_with_impossible_numbers_are_refused()
    {
        // Both limits are among the refused numbers: 0 at the lower end and 10,000 at the upper.
        foreach (int id in (int[])[-1, 0, 10_000, int.MaxValue])
            Assert.False(PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = id }));
        Assert.False(CharacterManager.SharedInstance.AddOrReplaceBundleInfo(new()));
    }

    [Fact]
    public void The_button_for_hats_appears_once_a_hat_can_be_won_or_worn()
    {
        // The outer key is the hat, C the character and S the scale: hat 5 fits character 0 at its
        // normal size.
        Resources.Put(AttachmentManager.PlacementResource, new TextAsset { Text = """{"5":[{"C":0,"S":1}]}""" });
        Hat(5);
        AttachmentManager.SharedInstance.Rebuild();
        // A hat that is registered and fits is not enough while the player can neither win nor
        // wear it.
        Assert.False(UICharacterHelper.CanShowHatButton(0));
        CollectableCategory category = new() { IsActiveCategory = true, AttachmentId = 5 };
        CollectablesManager.Categories.Add(category);
        Assert.True(UICharacterHelper.CanShowHatButton(0));
        // The category goes first, so that the last check rests on the unlocked hat alone.
        CollectablesManager.Categories.Remove(category);
        Player.UnlockAttachment(5);
        Assert.True(UICharacterHelper.CanShowHatButton(0));
    }

    /// <summary>Hats 7 and 8, character 9 and the outfit 30 of character 3 came with a newer configuration.</summary>
    [Theory]
    [InlineData(5, 3, 1.2f)]
    [InlineData(5, 4, 0)]
    [InlineData(6, 3, 0)]
    [InlineData(5, 30, 1.2f)]
    [InlineData(5, 9, 1)]
    [InlineData(7, 3, 1.2f)]
    [InlineData(7, 4, 0)]
    [InlineData(7, 9, 1)]
    [InlineData(8, 0, 1)]
    [InlineData(8, 30, 0.5f)]
    public void Hats_and_characters_that_a_server_adds_later_fit_each_other(int hat, int character, float scale)
    {
        // Hat 6 has no entry for character 3, whom the table knows from hat 5, and so does not fit
        // him. Character 9 is nowhere in the table and gets the value of character 0. Hat 7 is
        // nowhere either and gets the values of hat 5: 1.2 on character 3.
        Resources.Put(
            AttachmentManager.PlacementResource,
            new TextAsset { Text = """{"5":[{"C":0,"S":1},{"C":3,"S":1.2},{"C":4,"S":0}],"6":[{"C":0,"S":0.8}]}""" }
        );
        foreach (int id in (int[])[5, 6, 7])
            AttachmentManager.SharedInstance.Put(new() { BundleInfo = { AttachmentId = id } });
        // Hat 8 brings its own scale for character 3, which outfit 30 shares; on character 0 it
        // gets 1, as hat 5 does.
        AttachmentManager.SharedInstance.Put(
            new() { BundleInfo = { AttachmentId = 8 }, SpecificCharacterData = [new() { CharacterId = 3, Scale = 0.5f }] }
        );
        // The parent is what lets 30 take the values of 3: 1.2 with hat 5 and 0.5 with hat 8.
        CharacterManager.SharedInstance.AddOrReplaceBundleInfo(new() { CharacterID = 30, ParentID = 3 });
        // No data and a scale of 0 both count as 0 here, and both must make the hat invalid.
        Assert.Equal(scale, AttachmentManager.GetSpecificCharacterAttachmentData(hat, character)?.Scale ?? 0);
        Assert.Equal(scale > 0, AttachmentManager.IsAttachmentValidForCharacter(hat, character));
    }

    [Fact]
    public void The_pet_menu_goes_through_all_pets_of_the_player_and_then_to_none()
    {
        // Pets 1 and 2 belong to characters, 3 and 4 to nobody. The player gets pet 1 through
        // character 10 and pet 4 by unlocking it.
        foreach (var (pet, character) in ((int, int)[])[(1, 10), (2, 11), (3, -1), (4, -1)])
            PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = pet, CharacterId = character });
        PetManager.SharedInstance.Rebuild();
        Player.Characters.Add(new() { CharacterId = 10 });
        Player.UnlockPet(4);
        Assert.Equal([1, 4], PetManager.GetAvailablePets(Player));
        // From none to 1, from 1 to 4, and after the last back to none. Pet 3 is not the player's,
        // so from there it also goes to none.
        Assert.Equal([1, 4, -1, -1], new[] { -1, 1, 4, 3 }.Select(id => PetManager.GetNextAvailablePetId(Player, id)));
        // Ownership plays no part in this list, and the entry for no pet, -1, leads it.
        Assert.Equal([-1, 3, 4], PetManager.SharedInstance.GetAllDetachedPets().Select(p => p.PetId));
    }

    [Fact]
    public void A_new_pet_is_counted_as_new_until_it_was_looked_at()
    {
        foreach (int pet in (int[])[3, 4])
        {
            PetManager.SharedInstance.AddOrReplaceBundleInfo(new() { PetId = pet });
            Player.UnlockPet(pet);
        }
        Assert.Equal(2, Player.CountNewPets());
        Player.ClearNewPet(3);
        Assert.Equal(1, Player.CountNewPets());
    }

    [Fact]
    public void A_hat_hides_the_hat_that_belongs_to_a_characters_model()
    {
        var model = SceneObject.Create("model");
        model.Add<AnimationPlayer>();
        // The full name is needed, because Hat alone means the method above in an expression.
        var own = SceneObject.Create(Zephyrine.Hat.OwnHat, model);
        var hat = SceneObject.Create("hat", SceneObject.Create("head", model));
        hat.Add<Hat>();
        Assert.False(own.Active);
        // Switching the model off and on must not bring its own hat back while the other one is
        // worn.
        model.Active = false;
        model.Active = true;
        Assert.False(own.Active);
        hat.Destroy();
        Assert.True(own.Active);
    }

    [Fact]
    public void A_hat_lifts_off_while_its_wearer_falls_and_settles_again()
    {
        var head = SceneObject.Create("head");
        var hat = SceneObject.Create("hat", head);
        hat.Add<HatSway>();
        // Moves the head down and returns the greatest height of the hat above it. In every tick
        // the hat must stay between the head and 0.1 above it.
        float Fall(float speed, int ticks)
        {
            float highest = 0;
            for (int i = 0; i < ticks; i++)
            {
                head.Position -= new Vector3(0, speed * Clock.Step, 0);
                Game.Tick();
                Assert.InRange(hat.LocalPosition.Y, 0, 0.1f);
                highest = MathF.Max(highest, hat.LocalPosition.Y);
            }
            return highest;
        }
        Assert.InRange(Fall(8, 20), 0.04f, 0.1f);
        // Time to settle; the height on the way down is not judged, only that of the ten ticks
        // after it.
        Fall(0, 90);
        Assert.InRange(Fall(0, 10), 0, 0.002f);
        // A runner who is put elsewhere has not fallen.
        Assert.InRange(Fall(6000, 1), 0, 0.002f);
    }
}

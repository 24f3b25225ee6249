/*
 * Builds the objects that lie on the track out of bare models. Coin puts shadow and BonusItem
 * straight on the coin, while Find wraps its model in an outer object that also carries the
 * particles. Both use Blob for the shadow and With to add components. Managers fills the table of
 * finds through Find, CoinSets calls Coin for its three values, and Totems calls Find for its
 * stones.
 */
namespace Content;

/// <summary>What lies on the track: the models of coins and finds with shadow, glow and movement, ready to be taken.</summary>
public static class ItemTemplates
{
    /// <summary>
    /// Both are radii for SoftShadow.Of, so a find gets a wider spot than a coin.
    /// </summary>
    const float CoinShadow = 0.3f,
        FindShadow = 0.5f;

    /// <summary>Keeps and places everything that lies on the track.</summary>
    public static SceneObject Managers() =>
        With(
            new SceneObject("ZPItems"),
            new BonusItemProtoData
            {
                DefaultDistanceBetweenBonusItems = 200,
                ProbabilityBonusItem = 0.9f,
                ProbabilityCoinBonus = 20,
                ProbabilityShield = 20,
                ProbabilityVacuum = 25,
                ProbabilityBoost = 20,
                ProbabilityGem = 15,
            },
            new PickupPrefabManager
            {
                Pickups =
                [
                    Find(BonusItemType.Vacuum, Pickups.Magnet(), "FF8A6A"),
                    Find(BonusItemType.Boost, Pickups.Boost(), "FFC45A"),
                    Find(BonusItemType.Gem, Pickups.Gem(), "7FFFF0"),
                    Find(BonusItemType.MegaCoin, Pickups.CoinBonus(), "FFE070"),
                    Find(BonusItemType.Shield, Pickups.Shield(), "7FD4FF"),
                    Find(BonusItemType.Bolt, Pickups.Bolt(), "A0FFF4"),
                    Find(BonusItemType.Collectable, Pickups.Chest(), "FFE88A"),
                    Find(BonusItemType.TokenCharacter, Pickups.CharacterToken(), "7FF4E4"),
                    Find(BonusItemType.TokenRegion, Pickups.RegionToken(), "FFE0A0"),
                    Find(BonusItemType.YellowBarrelPortion, Pickups.Barrel("E8B44A", "FFE070"), "FFE070"),
                    Find(BonusItemType.GoldBarrelPortion, Pickups.Barrel("3E9AB0", "7FFFF0"), "A0FFF4"),
                ],
            },
            new PickupManager(),
            new CoinSetManager(),
            new CoinManager()
        );

    /// <summary>
    /// The value goes to Coins.Make alone: the component added here is the same for one, two or
    /// three.
    /// </summary>
    internal static SceneObject Coin(int value, Coins.Form form)
    {
        var coin = Coins.Make(value, form);
        return With(coin, new BonusItem { Shadow = Blob(coin, CoinShadow) });
    }

    /// <summary>
    /// The finds in Managers leave the sway at 0, while Totems passes 35 for its flat stones.
    /// </summary>
    internal static PickupPrefabManager.PickupPoolItem Find(BonusItemType type, SceneObject model, string light, float sway = 0)
    {
        // Hover goes on the inner model, and particles and shadow hang on this wrapper, so moving
        // the model does not carry them along.
        var find = new SceneObject(type.ToString());
        model.SetParent(find, keepWorld: false);
        model.Add(new Hover { Sway = sway });
        var bright = Color.Hex(light);
        With(
            find,
            new ParticleSystem
            {
                Rate = 12,
                Most = 20,
                Emitter = Emitter.Ball,
                EmitterSize = new(0.65f),
                Life = new(0.7f, 1.3f),
                StartSpeed = 0.15f,
                StartSize = new(0.1f, 0.24f),
                Gravity = -0.04f,
                Spark = Spark.Star,
                Shines = true,
                StaysBehind = false,
                SizeOverLife = [0, 1, 0.7f, 0],
                Colors = [Color.White, bright],
                Spin = new(-60, 60),
            },
            new ParticleSystem
            {
                // A halo that breathes.
                Rate = 1.5f,
                Most = 3,
                EmitterSize = default,
                Life = 1.4f,
                StartSpeed = 0,
                StartSize = 1.5f,
                Shines = true,
                StaysBehind = false,
                SizeOverLife = [0.8f, 1, 0.9f],
                Colors = [bright.Fade(0), bright.Fade(0.4f), bright.Fade(0)],
            }
        );
        // Blob runs here, after the model was hung below the wrapper. Called earlier it would not
        // reach the model's renderers, and they would go on casting shadows of their own.
        return new() { BonusItem = type, Prefab = With(find, new BonusItem { Shadow = Blob(find, FindShadow) }) };
    }

    /// <summary>The soft shadow below a thing. Where it lies is known when the thing is placed.</summary>
    static SceneObject Blob(SceneObject thing, float radius)
    {
        // Where something lies in the air, only a shadow right below it helps to judge its place.
        foreach (var part in thing.AllBelow<MeshRenderer>(inactive: true))
            part.CastsShadow = false;
        // Made after the loop, which therefore does not reach it: it has to switch off its own
        // cast shadow.
        var blob = With(
            new SceneObject("Shadow"),
            new MeshRenderer
            {
                Mesh = SoftShadow.Of(radius),
                SharedMaterial = Materials.Blob,
                CastsShadow = false,
            }
        );
        // As a child the spot goes wherever the thing goes. The caller keeps the returned object
        // in BonusItem.Shadow.
        blob.SetParent(thing, keepWorld: false);
        return blob;
    }

    /// <summary>
    /// Returns the same object that it was given, so that calls can be nested in one expression.
    /// </summary>
    static SceneObject With(SceneObject thing, params Component[] components)
    {
        // Components are added in the order of the arguments.
        foreach (var component in components)
            thing.Add(component);
        return thing;
    }
}

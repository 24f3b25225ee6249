namespace Content;

/// <summary>The figures and things that more than one place of the game shows.</summary>
public static class ModelLibrary
{
    public static readonly Recipe Recipe = new("Models", () => Models.Select(m => ("Models/" + m.Name, (Thing)m)));

    public static IEnumerable<SceneObject> Models =>
        [
            Izodod.MakePack(),
            Coins.Make(1),
            Coins.Make(2),
            Coins.Make(3),
            Pickups.Gem(),
            Pickups.Magnet(),
            Pickups.Shield(),
            Pickups.Boost(),
            Pickups.Bolt(),
            Pickups.CoinBonus(),
            Pickups.Chest(),
            .. Pickups.FineChests,
            Pickups.Relic(),
        ];
}

namespace Zephyrine;

/// <summary>The pages of the store, as configurations and messages name them.</summary>
public enum UGUITabType
{
    None,
    Deals,
    Currency,
    Abilities,
    Characters,
    Map,
    Perks,
    Powers,
}

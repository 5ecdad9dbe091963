using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

public enum TileEffectKind
{
    Nothing,
    Heals,
    Strikes,
    ChargesSwap,
    ChargesAbility,

    /// <summary>The points are distributed over the abilities in turn.</summary>
    ChargesAllAbilities,
}

/// <summary>What matched tiles do for the player. No other code maps tile IDs to effects.</summary>
/// <param name="Ability">The index of the ability that is charged, for <see cref="TileEffectKind.ChargesAbility"/>.</param>
public readonly record struct TileEffect(TileEffectKind Kind, int Ability = 0)
{
    static readonly Dictionary<string, TileEffect> effects = new()
    {
        [VellCombatSystem.keySmart] = new(TileEffectKind.Heals),
        [VellCombatSystem.keyStrength] = new(TileEffectKind.Strikes),
        [VellCombatSystem.keySwap] = new(TileEffectKind.ChargesSwap),
        [VellCombatSystem.keySpeed] = new(TileEffectKind.ChargesAllAbilities),
        [VellCombatSystem.keyAbility1] = new(TileEffectKind.ChargesAbility, 0),
        [VellCombatSystem.keyAbility2] = new(TileEffectKind.ChargesAbility, 1),
        [VellCombatSystem.keyAbility3] = new(TileEffectKind.ChargesAbility, 2),
    };

    public static TileEffect Of(TileID tile) => effects.GetValueOrDefault(tile.ID);

    /// <summary>
    /// Returns the ID of the tiles to match on the board to charge an ability. No board has tiles for the third ability alone, so speed tiles
    /// charge it.
    /// </summary>
    public static string GetChargingTile(int ability) => ability switch
    {
        0 => VellCombatSystem.keyAbility1,
        1 => VellCombatSystem.keyAbility2,
        _ => VellCombatSystem.keySpeed,
    };
}

using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Battle;

public enum TileEffectKind
{
    Nothing,
    Heals,
    Strikes,
    ChargesSwap,
    ChargesAbility,

    /// <summary>Dealt out in turn.</summary>
    ChargesAllAbilities,
}

/// <summary>What matched tiles do for the player: the one place that knows it.</summary>
/// <param name="Ability">The one that is charged, where it is a single one.</param>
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

    /// <summary>The kind to look for on the board to charge an ability. The last one's own tile is on none.</summary>
    public static string GetChargingTile(int ability) => ability switch
    {
        0 => VellCombatSystem.keyAbility1,
        1 => VellCombatSystem.keyAbility2,
        _ => VellCombatSystem.keySpeed,
    };
}

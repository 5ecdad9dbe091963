using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>While it is enabled, matches of a tile count as if they had more tiles.</summary>
public sealed class TileCountAugmentationConfig : LensConfig, IBoostEffect
{
    /// <summary>A boost of the first level counts in every fifth match, one of the highest level in every match.</summary>
    const int FirstBoostInterval = 5;

    [Inject] readonly VellCombatSystem _combatSystem = null!;

    [Authored] public TileID _tileId = null!;

    /// <summary>The number of additional tiles.</summary>
    [Authored] public int _count;

    /// <summary>Only every n-th match counts for more.</summary>
    [Authored] public int _interval = 1;

    public void ApplyPower(float power, int slotLevel) => _interval = Math.Max(1, FirstBoostInterval + 1 - slotLevel);

    protected override Lens Request() => _combatSystem.RequestTileMatchCounterOverride(_tileId, _count, _interval);
}

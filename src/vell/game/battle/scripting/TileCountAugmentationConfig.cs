using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Battle;

/// <summary>Matches of these tiles count as if they had more.</summary>
public sealed class TileCountAugmentationConfig : LensConfig, IBoostEffect
{
    /// <summary>Half a tile more is nothing: it comes whole, from this level on.</summary>
    const int FirstBoostLevel = 3;

    [Inject] readonly VellCombatSystem _combatSystem = null!;

    [Authored] public TileID _tileId = null!;
    [Authored] public int _count;

    public void Weaken(float power, int slotLevel)
    {
        if (slotLevel < FirstBoostLevel) _count = 0;
    }

    protected override Lens Request() => _combatSystem.RequestTileMatchCounterOverride(_tileId, _count);
}

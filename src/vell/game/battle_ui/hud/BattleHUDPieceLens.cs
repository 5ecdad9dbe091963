using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Keeps an arrangement of the battle's controls in force.</summary>
public sealed class BattleHUDPieceLens : Lens
{
    public BattleHUDPieceInfo battleHUDPieceInfo { get; set; } = new();
}

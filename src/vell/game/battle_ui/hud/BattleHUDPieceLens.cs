using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Applies its <see cref="BattleHUDPieceInfo"/> to the battle's controls until it finishes.</summary>
public sealed class BattleHUDPieceLens : Lens
{
    public BattleHUDPieceInfo battleHUDPieceInfo { get; set; } = new();
}

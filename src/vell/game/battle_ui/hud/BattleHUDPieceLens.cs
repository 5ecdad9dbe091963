using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Applies its <see cref="BattleHUDPieceInfo"/> while it is held.</summary>
public sealed class BattleHUDPieceLens : Lens
{
    public BattleHUDPieceInfo battleHUDPieceInfo { get; set; } = new();
}

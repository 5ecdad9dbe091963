using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Hides, disables or highlights some of the battle's controls while it is enabled.</summary>
public sealed class BattleHUDPieceConfig : LensConfig
{
    [Inject] readonly BattleHUD battleHud = null!;

    [Authored] public BattleHUDPieceInfo battleHUDPieceInfo = new();

    protected override Lens Request() => battleHud.RequestBattleHUDPieceLens(battleHUDPieceInfo);
}

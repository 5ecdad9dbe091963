using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>Keeps the shutter over the board closed while it is enabled.</summary>
public sealed class BattleHUDTileDoorConfig : LensConfig
{
    [Inject] readonly BattleHUD battleHud = null!;

    protected override Lens Request() => battleHud.RequestTileDoor();
}

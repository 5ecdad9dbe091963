using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Keeps the shutter over the board closed while it is enabled.</summary>
public sealed class BattleHUDTileDoorConfig : LensConfig
{
    [Inject] readonly BattleHUD battleHud = null!;

    protected override Lens Request() => battleHud.RequestTileDoor();
}

using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>Responds once each time it is enabled, when the shutter over the board is completely open or closed.</summary>
public sealed class OnBattleHUDTileDoorSettledDispatcher : HudPromiseDispatcher
{
    public enum ListenForDoorType
    {
        DOOR_OPEN = 0,
        DOOR_CLOSED = 1,
    }

    [Authored] public ListenForDoorType listenFor;

    protected override IPromise RequestPromise() => battleHUD.GetTileDoor(closed: listenFor == ListenForDoorType.DOOR_CLOSED);
}

using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>Responds, once each time it is enabled, when the shutter over the board has come to rest open or closed.</summary>
public sealed class OnBattleHUDTileDoorSettledDispatcher : VantrelInitializableBehaviour
{
    public enum ListenForDoorType
    {
        DOOR_OPEN = 0,
        DOOR_CLOSED = 1,
    }

    [Inject] readonly BattleHUD battleHUD = null!;
    [Inject] readonly ActionResponseEmitter emitter = null!;

    [Authored] public ListenForDoorType listenFor;

    IPromise? HUDPromise;

    protected override void InitializedThenEnabled()
    {
        var promise = HUDPromise = battleHUD.GetTileDoor(listenFor == ListenForDoorType.DOOR_CLOSED);
        promise.Done(() =>
        {
            if (promise == HUDPromise) emitter.EmitResponse(null, null, false);
        });
    }

    protected override void Deactivated() => HUDPromise = null;
}

using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>
/// Responds once each time it is enabled, when the abilities' doors and the shutter over the board have stopped moving. That is also the case
/// before the battle, while all doors are hidden: to wait for doors that can be used, enable this when the battle begins.
/// </summary>
public sealed class OnBattleHUDSettledDispatcher : HudPromiseDispatcher
{
    protected override IPromise RequestPromise() => battleHUD.WhenSettled();
}

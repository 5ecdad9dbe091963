using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>
/// Responds, once each time it is enabled, when doors and shutter have come to rest. They also rest before the fight, while all are away: who
/// waits for doors that can be used enables this when the fight begins.
/// </summary>
public sealed class OnBattleHUDSettledDispatcher : HudPromiseDispatcher
{
    protected override IPromise RequestPromise() => battleHUD.WhenSettled();
}

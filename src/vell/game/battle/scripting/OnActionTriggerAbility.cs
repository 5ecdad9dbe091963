/*
 * Activates an ability of the authored side on dispatch and, if a follow-up dispatcher is alive,
 * fires it from a routine after a fixed wait.
 */
using System.Collections;

namespace Vell.Game.Battle;

public sealed class OnActionTriggerAbility : Component, IActionResponder
{
    [Inject] readonly VellAbilityManager abilityManager = null!;

    [Authored] public Side side;
    [Authored] public int abilityIndex;

    /// <summary>Seconds until <see cref="OnFinish"/>.</summary>
    [Authored] public float waitTime;
    [Authored] public BaseDispatcher? OnFinish;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        abilityManager.ActivateAbility(side, abilityIndex);
        // The wait counts from the activation call, not from the ability's end, so waitTime has to
        // cover the ability's length.
        if (OnFinish.IsAlive()) StartRoutine(Finish(OnFinish));
    }

    IEnumerator Finish(BaseDispatcher dispatcher)
    {
        yield return new WaitSeconds(waitTime);
        dispatcher.Dispatch();
    }
}

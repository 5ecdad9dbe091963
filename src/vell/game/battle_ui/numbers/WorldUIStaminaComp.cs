using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>
/// The popup for a change of stamina: a partly full gauge, and the number of full ones that were gained. It plays its animation once.
/// </summary>
public sealed class WorldUIStaminaComp : Component
{
    [Authored] internal Animator animator = null!;
    [Authored] internal string healingStateName = "";
    [Authored] internal List<string> damageStateNames = [];
    string stateToAnimate = "";
    readonly Deferred finishedDeferred = new();
    bool isAnimating;
    [Authored] internal Label text = null!;
    [Authored] internal Image fillHandle = null!;
    [Authored] internal Image backgroundHandle = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    public IPromise FinishedPromise => finishedDeferred;

    public void SetInfo(float value, HealthEffectType type)
    {
        var colours = gameConstants.ColourTable;
        int fullGauges = (int)MathF.Floor(value);
        bool hasFullGauge = value >= 1;
        text.Text = hasFullGauge && type == HealthEffectType.Heal ? fullGauges.ToString() : "";
        fillHandle.FillAmount = value - fullGauges;
        // Each full gauge has its own colour. The background shows the last full one, on which the next one fills up.
        backgroundHandle.Color = hasFullGauge ? colours.GetStaminaChangeColour(fullGauges - 1, type) : Color.Black;
        fillHandle.Color = colours.GetStaminaChangeColour(hasFullGauge ? fullGauges : 0, type);
        stateToAnimate = type == HealthEffectType.Heal ? healingStateName : damageStateNames[World.Random.Range(0, damageStateNames.Count)];
    }

    /// <summary>Starts the popup's animation. Hides a callback of components that isn't used here.</summary>
    public new void Animate()
    {
        if (!isAnimating && finishedDeferred.IsPending()) StartRoutine(Play());
    }

    IEnumerator Play()
    {
        isAnimating = true;
        animator.Play(stateToAnimate);
        yield return null;
        while (animator.IsInState(stateToAnimate) || animator.IsInTransition()) yield return null;
        finishedDeferred.Resolve();
        isAnimating = false;
    }
}

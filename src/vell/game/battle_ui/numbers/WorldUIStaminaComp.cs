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
        bool isWhole = value >= 1;
        text.Text = isWhole && type == HealthEffectType.Heal ? fullGauges.ToString() : "";
        fillHandle.FillAmount = value - fullGauges;
        backgroundHandle.Color = isWhole ? colours.GetStaminaChangeColour(fullGauges - 1, type) : Color.Black;
        fillHandle.Color = colours.GetStaminaChangeColour(isWhole ? fullGauges : 0, type);
        stateToAnimate = type == HealthEffectType.Heal ? healingStateName : damageStateNames[World.Random.Range(0, damageStateNames.Count)];
    }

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

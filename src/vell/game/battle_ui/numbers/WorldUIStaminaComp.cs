using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <summary>A change of stamina: a gauge that is partly full, and how many whole ones were won. It plays its animation once.</summary>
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
        int whole = (int)MathF.Floor(value);
        bool isWhole = value >= 1;
        text.Text = isWhole && type == HealthEffectType.Heal ? whole.ToString() : "";
        fillHandle.FillAmount = value - whole;
        backgroundHandle.Color = isWhole ? colours.GetStaminaChangeColour(whole - 1, type) : Color.Black;
        fillHandle.Color = colours.GetStaminaChangeColour(isWhole ? whole : 0, type);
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

/*
 * Plays a battlefield's animations by state name, and reports their end through a promise that a
 * routine resolves.
 */
using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.BattleUi;

/// <inheritdoc cref="IMatchEnvironment"/>
public sealed class MatchEnvironment : Component, IMatchEnvironment
{
    [Authored] internal EnvironmentCharacterLocationData characterLocationLeft, characterLocationRight;

    /// <summary>Null if the battlefield has no animations.</summary>
    [Authored] internal Animator? environmentAnimations;

    public EnvironmentCharacterLocationData CharacterLocationLeft => characterLocationLeft;
    public EnvironmentCharacterLocationData CharacterLocationRight => characterLocationRight;

    public IPromise RunAnimation(string animationState)
    {
        var completion = new Deferred();
        // Without a state to play, the promise is already resolved, so callers don't wait forever.
        if (!IsActiveAndEnabled || !environmentAnimations.IsAlive() || !environmentAnimations.HasState(animationState)) return completion.Resolve();
        environmentAnimations.Play(animationState);
        StartRoutine(WaitForEnd(environmentAnimations, animationState, completion));
        return completion;
    }

    static IEnumerator WaitForEnd(Animator animator, string state, Deferred completion)
    {
        // The first check comes a frame after Play, or the animator could still be in its old
        // state and end the wait at once. Leaving the state also ends it, so a replaced animation
        // resolves too.
        do yield return null;
        while (animator.IsInTransition() || animator.IsInState(state) && animator.NormalizedTime() < 1);
        completion.Resolve();
    }
}

/*
 * Plays a start state and waits until the animator gets from there to the end state.
 */
namespace Vell.Game.WorldMap;

public sealed class OnActionQueueAnimatorPlay : AnimatorStep
{
    [Authored] internal string startStateAnimated = "";

    protected override string Label => "animator_play";

    protected override void Begin() => animator.Play(startStateAnimated);
}

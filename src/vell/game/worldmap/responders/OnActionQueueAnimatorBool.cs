/*
 * Sets an animator's bool and waits for the end state that follows from it.
 */
namespace Vell.Game.WorldMap;

public sealed class OnActionQueueAnimatorBool : AnimatorStep
{
    [Authored] internal string boolName = "";
    [Authored] internal bool setTo;

    protected override string Label => "animator_bool_set";

    protected override void Begin() => animator.SetBool(boolName, setTo);

    protected override void ShowFinalState()
    {
        // Without the bool, transitions could lead out of the end state again.
        if (animator.IsAlive() && animator.IsRunning) Begin();
        base.ShowFinalState();
    }
}

/*
 * Gives the target the authored active state in one synchronous call, so running the step from a
 * queue and showing its final state at once have the same effect.
 */
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.WorldMap;

/// <summary>Activates or deactivates an object, as authored.</summary>
public sealed class OnActionQueueToggleObject : QueueableStep
{
    [Authored] internal SceneObject target = null!;
    [Authored] internal bool active;

    protected override string Label => "toggle_object";

    protected override IPromise Run()
    {
        ShowFinalState();
        return Done;
    }

    protected override void ShowFinalState() => target.SetActive(active);
}

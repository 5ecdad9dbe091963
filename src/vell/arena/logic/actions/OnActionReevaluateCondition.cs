/*
 * Makes the referenced condition evaluate itself again at each event, whatever the event carries.
 */
namespace Vell.Arena;

public sealed class OnActionReevaluateCondition : Component, IActionResponder
{
    [Authored] public ReevaluatableDispatcherCondition reevaluatableDispatcherCondition = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => reevaluatableDispatcherCondition.EvaluateCondition();
}

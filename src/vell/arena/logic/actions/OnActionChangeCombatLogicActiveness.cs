/*
 * Answers a request with a new segment that holds the object and its wanted state, at priority 0.
 */
namespace Vell.Arena;

public sealed class OnActionChangeCombatLogicActiveness : Component, IQueueSegmentCreator
{
    [Authored] public bool MakeActive = true;
    [Authored] public SceneObject LogicObject = null!;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) => new ChangeActivenessSegment(LogicObject, MakeActive, priority: 0);
}

/*
 * Wraps the responses of the authored object in a queue segment, which also receives the extras of
 * the trigger.
 */
namespace Vell.Arena;

/// <summary>Runs the responses of another object and waits for them.</summary>
public sealed class ResponderRunCombatSequence : Component, IQueueSegmentCreator
{
    [Inject] readonly ActionResponseSceneObjectFactory segmentHelper = null!;
    /// <summary>
    /// If present, it travels as the segment's own extras, apart from those of the trigger.
    /// </summary>
    [InjectOptional] readonly QueueSegmentVisual? visual;

    [Authored] public SceneObject abilityLogic = null!;
    [Authored] public bool runItemsConcurrently;

    public IQueueSegment RequestQueueSegment(IVantrelWrapper? extras) =>
        segmentHelper.CreateQueueSegment(abilityLogic, extras, visual.ToPayload(), runItemsConcurrently);
}

using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of any object, with the components that it has at that moment.</summary>
public class ActionResponseSceneObjectFactory([VantrelInjectOptional] IParallelEnqueuingService? target)
{
    /// <inheritdoc cref="ActionResponseEmitter.EmitResponse"/>
    public void EmitResponse(
        SceneObject? go, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(go).Emit(
            target, nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment CreateQueueSegment(
        SceneObject? go, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(go).ToSegment(
            nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);
}

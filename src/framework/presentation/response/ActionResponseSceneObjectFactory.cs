namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of any scene object, with the components that it has at that moment. Despite its name, it creates no scene objects.</summary>
public class ActionResponseSceneObjectFactory([InjectOptional] IParallelEnqueuingService? enqueuingService)
{
    /// <inheritdoc cref="ActionResponseEmitter.EmitResponse"/>
    public void EmitResponse(
        SceneObject? sceneObject, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(sceneObject).Emit(
            enqueuingService, nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment CreateQueueSegment(
        SceneObject? sceneObject, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(sceneObject).ToSegment(
            nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);
}

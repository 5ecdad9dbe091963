namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of any scene object, with the components that it has at that moment. Despite its name, it creates no scene objects.</summary>
public class ActionResponseSceneObjectFactory([InjectOptional] IParallelEnqueuingService? enqueuingService)
{
    /// <summary>Returns as soon as a response has to wait. The remaining ones follow on later frames.</summary>
    /// <param name="responderExtras">The payload that the responses receive.</param>
    /// <param name="queueSegmentExtras">The payload for observers of the queue that plays the responses.</param>
    /// <param name="concurrently">Whether the next response starts without waiting for a segment to finish.</param>
    public void EmitResponse(
        SceneObject? sceneObject, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(sceneObject).Emit(
            enqueuingService, nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment CreateQueueSegment(
        SceneObject? sceneObject, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        new ActionResponseAsyncRunner(sceneObject).ToSegment(
            nameof(ActionResponseSceneObjectFactory), responderExtras, queueSegmentExtras, concurrently);
}

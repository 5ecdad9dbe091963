namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of the object that it was injected into.</summary>
public class ActionResponseEmitter(
    [InjectOptional] IParallelEnqueuingService? enqueuingService, [InjectOptional] SceneObject? sceneObject)
{
    readonly ActionResponseAsyncRunner runner = new(sceneObject);

    /// <summary>Returns as soon as a response has to wait. The remaining ones follow on later frames.</summary>
    /// <param name="responderExtras">The payload for the responses.</param>
    /// <param name="queueSegmentExtras">The payload for observers of the queue that plays the responses.</param>
    /// <param name="concurrently">Whether the next response starts without waiting for a segment to finish.</param>
    public void EmitResponse(IVantrelWrapper? responderExtras = null, IVantrelWrapper? queueSegmentExtras = null, bool concurrently = false) =>
        runner.Emit(enqueuingService, nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment GenerateQueueSegment(
        IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        runner.ToSegment(nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);
}

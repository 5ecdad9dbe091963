using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of the object that it was injected into.</summary>
public class ActionResponseEmitter(
    [VantrelInjectOptional] IParallelEnqueuingService? target, [VantrelInjectOptional] SceneObject? go)
{
    readonly ActionResponseAsyncRunner runner = new(go);

    /// <summary>Returns as soon as a response has to wait. The remaining ones follow on later frames.</summary>
    public void EmitResponse(IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        runner.Emit(target, nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment GenerateQueueSegment(
        IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        runner.ToSegment(nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);
}

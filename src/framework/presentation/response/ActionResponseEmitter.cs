using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Runs the responses of the object that it was injected into.</summary>
public class ActionResponseEmitter(
    [VantrelInjectOptional] IParallelEnqueuingService? target, [VantrelInjectOptional] SceneObject? go)
{
    readonly ActionResponseAsyncRunner runner = new(go);

    /// <summary>Returns at the first wait; the rest follows on later frames.</summary>
    public void EmitResponse(IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        runner.Emit(target, nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);

    public IQueueSegment GenerateQueueSegment(
        IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently) =>
        runner.ToSegment(nameof(ActionResponseEmitter), responderExtras, queueSegmentExtras, concurrently);
}

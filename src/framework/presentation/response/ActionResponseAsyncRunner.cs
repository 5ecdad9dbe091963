using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>
/// Runs the responses of an object in component order: synchronously until the first one has to wait, then on later frames. It uses the
/// components that the object had when the runner was created. Several runs may be active at once.
/// </summary>
public class ActionResponseAsyncRunner
{
    /// <summary>The role of a component in the response.</summary>
    enum QueueSegmentDataType
    {
        ActionResponder = 0,
        QueueSegmentCreator = 1,
        ActionResponseFilter = 2,
    }

    /// <summary>A component that takes part in the response.</summary>
    /// <param name="Index">The index in the list for its role.</param>
    readonly record struct QueueSegmentDatum(int Index, QueueSegmentDataType Role);

    readonly SceneObject? sceneObject;
    readonly List<IQueueSegmentCreator> queueSegmentCreators = [];
    readonly List<IActionResponder> actionResponders = [];
    readonly List<IActionResponseFilter> filters = [];
    readonly List<QueueSegmentDatum> componentOrder = [];

    public ActionResponseAsyncRunner(SceneObject? sceneObject)
    {
        this.sceneObject = sceneObject;
        if (!sceneObject.IsAlive()) return;
        var components = VantrelListPool<Component>.Claim();
        sceneObject.GetAll(components);
        foreach (var component in components) Collect(component);
        VantrelListPool<Component>.Release(components);
    }

    /// <summary>
    /// Completes when the last response is finished or a filter has ended the run. Segments that were started <paramref name="concurrently"/>
    /// continue after a filter has ended the run. Cancelling a run stops its pending segments. If the object is destroyed, nothing more runs.
    /// </summary>
    /// <param name="concurrently">Whether the next response starts without waiting for a segment to finish.</param>
    public async Task RunAsync(bool concurrently, CancellationToken cancellation, IVantrelWrapper? responderExtras)
    {
        if (!sceneObject.IsAlive()) return;
        var concurrentSegments = concurrently ? VantrelListPool<IPromise>.Claim() : null;
        bool mayContinue = true;
        foreach (var entry in componentOrder)
        {
            mayContinue = await Respond(entry, concurrentSegments, cancellation, responderExtras);
            if (!mayContinue || cancellation.IsCancellationRequested) break;
        }

        if (concurrentSegments != null)
        {
            for (int i = 0; mayContinue && i < concurrentSegments.Count; i++) await concurrentSegments[i];
            VantrelListPool<IPromise>.Release(concurrentSegments);
        }
        if (mayContinue) cancellation.ThrowIfCancellationRequested();
    }

    /// <summary>
    /// Runs the responses through the service, or directly if there is none. Exceptions end the run and are logged, but never reach the caller.
    /// </summary>
    internal void Emit(
        IParallelEnqueuingService? enqueuingService, string name, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras,
        bool concurrently)
    {
        if (enqueuingService == null) RunUnattended(concurrently, responderExtras);
        else if (enqueuingService.CanEnqueue) enqueuingService.RunInParallel(ToSegment(name, responderExtras, queueSegmentExtras, concurrently));
    }

    /// <summary>Wraps a run in a segment. Stopping the segment cancels the run.</summary>
    internal IQueueSegment ToSegment(
        string name, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently)
    {
        var segment = DeferredQueueSegment.FromTask(
            (cancellation, extras) => RunAsync(concurrently, cancellation, extras), name, QueueSegmentInfo.Default, responderExtras);
        segment.Extras = queueSegmentExtras;
        return segment;
    }

    async void RunUnattended(bool concurrently, IVantrelWrapper? responderExtras)
    {
        try
        {
            await RunAsync(concurrently, CancellationToken.None, responderExtras);
        }
        catch (Exception error)
        {
            Log.Current.Exception(error, sceneObject);
        }
    }

    /// <summary>Returns false if the run must end, because a filter rejected it or the object was destroyed or deactivated while waiting.</summary>
    async ValueTask<bool> Respond(
        QueueSegmentDatum entry, List<IPromise>? concurrentSegments, CancellationToken cancellation, IVantrelWrapper? responderExtras)
    {
        if (entry.Role == QueueSegmentDataType.ActionResponder)
        {
            if (actionResponders[entry.Index].IsAlive()) actionResponders[entry.Index].DispatchEvent(responderExtras);
            return true;
        }
        if (entry.Role == QueueSegmentDataType.ActionResponseFilter)
        {
            if (!filters[entry.Index].IsAlive()) return true;
            var filterTask = filters[entry.Index].CheckPassesFilter(cancellation, responderExtras);
            bool hasToWait = !filterTask.IsCompleted;
            return await filterTask && (!hasToWait || sceneObject.IsAlive());
        }

        if (!queueSegmentCreators[entry.Index].IsAlive()) return true;
        var segmentFinished = StartSegment(queueSegmentCreators[entry.Index], cancellation, responderExtras);
        concurrentSegments?.Add(segmentFinished);
        if (concurrentSegments != null || !segmentFinished.IsPending()) return true;
        bool wasActive = sceneObject!.IsActiveInHierarchy;
        await segmentFinished;
        // If the object was deactivated while waiting, no more responses follow.
        return sceneObject.IsAlive() && (sceneObject.IsActiveInHierarchy || !wasActive);
    }

    static IPromise StartSegment(IQueueSegmentCreator creator, CancellationToken cancellation, IVantrelWrapper? responderExtras)
    {
        var segment = creator.RequestQueueSegment(responderExtras);
        segment.StartSegment();
        if (cancellation.CanBeCanceled)
            cancellation.Register(() =>
            {
                if (segment.SegmentFinished.IsPending()) segment.StopSegment();
            });
        return segment.SegmentFinished;
    }

    /// <summary>
    /// A filter that is also a creator or responder is added twice. A component that is both a creator and a responder counts only as a creator.
    /// </summary>
    void Collect(Component component)
    {
        if (component is IActionResponseFilter filter)
        {
            componentOrder.Add(new(filters.Count, QueueSegmentDataType.ActionResponseFilter));
            filters.Add(filter);
        }
        if (component is IQueueSegmentCreator creator)
        {
            componentOrder.Add(new(queueSegmentCreators.Count, QueueSegmentDataType.QueueSegmentCreator));
            queueSegmentCreators.Add(creator);
        }
        else if (component is IActionResponder responder)
        {
            componentOrder.Add(new(actionResponders.Count, QueueSegmentDataType.ActionResponder));
            actionResponders.Add(responder);
        }
    }
}

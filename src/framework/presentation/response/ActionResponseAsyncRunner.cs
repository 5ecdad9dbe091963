using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Presentation;

/// <summary>
/// Runs the responses of one object in component order: inside the call up to the first real wait, then on later frames. It knows
/// the components that the object had when the runner was made. Several runs may be under way at once.
/// </summary>
public class ActionResponseAsyncRunner
{
    enum QueueSegmentDataType
    {
        ActionResponder = 0,
        QueueSegmentCreator = 1,
        ActionResponseFilter = 2,
    }

    /// <param name="Index">The place in the list of its kind.</param>
    readonly record struct QueueSegmentDatum(int Index, QueueSegmentDataType Type);

    readonly SceneObject? go;
    readonly List<IQueueSegmentCreator> queueSegmentCreators = [];
    readonly List<IActionResponder> actionResponders = [];
    readonly List<IActionResponseFilter> filters = [];
    readonly List<QueueSegmentDatum> indexes = [];

    public ActionResponseAsyncRunner(SceneObject? go)
    {
        this.go = go;
        if (!go.IsAlive()) return;
        var components = VantrelListPool<Component>.Claim();
        go.GetAll(components);
        foreach (var component in components) Collect(component);
        VantrelListPool<Component>.Release(components);
    }

    /// <summary>
    /// Completes when the last response is done or a filter ended the run; segments that were started <paramref name="concurrently"/>
    /// go on after a filter's no. A cancelled run stops its pending segments. On a destroyed object nothing runs any more.
    /// </summary>
    public async Task RunAsync(bool concurrently, CancellationToken token, IVantrelWrapper? responderExtras)
    {
        if (!go.IsAlive()) return;
        var concurrent = concurrently ? VantrelListPool<IPromise>.Claim() : null;
        bool goesOn = true;
        foreach (var datum in indexes)
        {
            goesOn = await Respond(datum, concurrent, token, responderExtras);
            if (!goesOn || token.IsCancellationRequested) break;
        }

        if (concurrent != null)
        {
            for (int i = 0; goesOn && i < concurrent.Count; i++) await concurrent[i];
            VantrelListPool<IPromise>.Release(concurrent);
        }
        if (goesOn) token.ThrowIfCancellationRequested();
    }

    /// <summary>Runs through the service when there is one, else on its own. Errors end the run and go to the log, never to the caller.</summary>
    internal void Emit(
        IParallelEnqueuingService? target, string name, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras,
        bool concurrently)
    {
        if (target == null) RunUnattended(concurrently, responderExtras);
        else if (target.CanEnqueue) target.RunInParallel(ToSegment(name, responderExtras, queueSegmentExtras, concurrently));
    }

    /// <summary>A run as a segment; stopping it cancels the run.</summary>
    internal IQueueSegment ToSegment(
        string name, IVantrelWrapper? responderExtras, IVantrelWrapper? queueSegmentExtras, bool concurrently)
    {
        var segment = DeferredQueueSegment.FromTask(
            (token, extras) => RunAsync(concurrently, token, extras), name, QueueSegmentInfo.Default, responderExtras);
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
            Log.Current.Exception(error, go);
        }
    }

    /// <summary>False ends the run: a filter said so, or the object was destroyed during a wait.</summary>
    async ValueTask<bool> Respond(
        QueueSegmentDatum datum, List<IPromise>? concurrent, CancellationToken token, IVantrelWrapper? responderExtras)
    {
        if (datum.Type == QueueSegmentDataType.ActionResponder)
        {
            if (actionResponders[datum.Index].IsAlive()) actionResponders[datum.Index].DispatchEvent(responderExtras);
            return true;
        }
        if (datum.Type == QueueSegmentDataType.ActionResponseFilter)
        {
            if (!filters[datum.Index].IsAlive()) return true;
            var answer = filters[datum.Index].CheckPassesFilter(token, responderExtras);
            bool waits = !answer.IsCompleted;
            return await answer && (!waits || go.IsAlive());
        }

        if (!queueSegmentCreators[datum.Index].IsAlive()) return true;
        var finished = StartSegment(queueSegmentCreators[datum.Index], token, responderExtras);
        concurrent?.Add(finished);
        if (concurrent != null || !finished.IsPending()) return true;
        bool wasActive = go!.IsActiveInHierarchy;
        await finished;
        // What has been switched off meanwhile is over: nothing more follows.
        return go.IsAlive() && (go.IsActiveInHierarchy || !wasActive);
    }

    static IPromise StartSegment(IQueueSegmentCreator creator, CancellationToken token, IVantrelWrapper? responderExtras)
    {
        var segment = creator.RequestQueueSegment(responderExtras);
        segment.StartSegment();
        if (token.CanBeCanceled)
            token.Register(() =>
            {
                if (segment.SegmentFinished.IsPending()) segment.StopSegment();
            });
        return segment.SegmentFinished;
    }

    /// <summary>A filter may be a creator or responder as well and then takes two places; of those two a component is only a creator.</summary>
    void Collect(Component component)
    {
        if (component is IActionResponseFilter filter)
        {
            indexes.Add(new(filters.Count, QueueSegmentDataType.ActionResponseFilter));
            filters.Add(filter);
        }
        if (component is IQueueSegmentCreator creator)
        {
            indexes.Add(new(queueSegmentCreators.Count, QueueSegmentDataType.QueueSegmentCreator));
            queueSegmentCreators.Add(creator);
        }
        else if (component is IActionResponder responder)
        {
            indexes.Add(new(actionResponders.Count, QueueSegmentDataType.ActionResponder));
            actionResponders.Add(responder);
        }
    }
}

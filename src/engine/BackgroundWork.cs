namespace Vell.Engine;

/// <summary>Requests and other work that goes on beside the frames and ends in one, in the order of its beginning.</summary>
sealed class BackgroundWork
{
    readonly List<(Task Work, Action End)> open = [];

    /// <param name="work">Runs on other threads.</param>
    public Task<T> Run<T>(Func<Task<T>> work)
    {
        var started = Task.Run(work);
        var ended = new TaskCompletionSource<T>();
        open.Add((started, () => ended.SetFromTask(started)));
        return ended.Task;
    }

    /// <param name="waits">For all work to end first.</param>
    public void DeliverResults(bool waits)
    {
        if (open.Count == 0) return;
        // Unlike the work itself this never fails.
        if (waits) Task.WhenAll(open.Select(static entry => Task.WhenAny(entry.Work))).Wait();
        var ended = open.FindAll(static entry => entry.Work.IsCompleted);
        open.RemoveAll(ended.Contains);
        foreach (var entry in ended) entry.End();
    }
}

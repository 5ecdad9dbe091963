namespace Vell.Engine;

/// <summary>
/// Runs slow work, such as web requests, on other threads. The returned tasks complete on the world's thread at the start of a frame; those
/// that complete in the same frame do so in the order in which they were started.
/// </summary>
sealed class BackgroundWork
{
    readonly List<(Task Work, Action DeliverResult)> pending = [];

    /// <param name="work">Is run on another thread.</param>
    public Task<T> Run<T>(Func<Task<T>> work)
    {
        var task = Task.Run(work);
        var completion = new TaskCompletionSource<T>();
        pending.Add((task, () => completion.SetFromTask(task)));
        return completion.Task;
    }

    /// <summary>Waits until all work has ended, or until the time is over.</summary>
    public void Wait(TimeSpan timeout) => Task.WhenAll(pending.Select(static entry => Task.WhenAny(entry.Work))).Wait(timeout);

    /// <summary>Completes the tasks whose work has ended.</summary>
    /// <param name="blocks">Whether to wait for all work first.</param>
    public void DeliverResults(bool blocks)
    {
        if (pending.Count == 0) return;
        // WhenAny keeps errors of the work from being thrown here: the caller gets them from the returned task.
        if (blocks) Task.WhenAll(pending.Select(static entry => Task.WhenAny(entry.Work))).Wait();
        var completed = pending.FindAll(static entry => entry.Work.IsCompleted);
        pending.RemoveAll(completed.Contains);
        foreach (var entry in completed) entry.DeliverResult();
    }
}

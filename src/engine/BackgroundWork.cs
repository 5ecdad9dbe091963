namespace Vell.Engine;

/// <summary>Slow work on other threads, such as requests. Its tasks complete within a frame; those of one frame do so in the order of their start.</summary>
sealed class BackgroundWork
{
    readonly List<(Task Work, Action End)> open = [];

    /// <param name="work">Is run on another thread.</param>
    public Task<T> Run<T>(Func<Task<T>> work)
    {
        var task = Task.Run(work);
        var completion = new TaskCompletionSource<T>();
        open.Add((task, () => completion.SetFromTask(task)));
        return completion.Task;
    }

    /// <param name="waits">Whether to block until all work has ended.</param>
    public void DeliverResults(bool waits)
    {
        if (open.Count == 0) return;
        // WhenAny itself never throws. If the work failed, its own task passes the error on.
        if (waits) Task.WhenAll(open.Select(static entry => Task.WhenAny(entry.Work))).Wait();
        var completed = open.FindAll(static entry => entry.Work.IsCompleted);
        open.RemoveAll(completed.Contains);
        foreach (var entry in completed) entry.End();
    }
}

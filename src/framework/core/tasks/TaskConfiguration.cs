namespace Kestra.Vantrel.Tasks;

public enum TaskParallelism
{
    MustExecuteAlone = 0,
    CanExecuteInParallel = 1,
}

public enum TaskFailRetryBehaviour
{
    NoRetry = 0,
    RetryNumTimes = 1,
    RetryForever = 2,
}

public class TaskConfiguration(int priority)
{
    /// <summary>Tasks with lower values run first.</summary>
    public int Priority = priority;

    public TaskParallelism Parallelism = TaskParallelism.CanExecuteInParallel;
    public TaskFailRetryBehaviour RetryBehaviouor;

    /// <summary>Whether the task is removed after its last failed attempt.</summary>
    public bool RemoveTaskOnFailure;

    public int NumRetries;

    /// <summary>
    /// The time between a failure and the next attempt, in game time. Null to retry at once. The other tasks continue meanwhile, and
    /// the promise of <see cref="TaskExecutor.ExecuteTasks"/> may resolve before the next attempt.
    /// </summary>
    public float? SecondsBetweenRetries;
}

using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>Work that a <see cref="TaskExecutor"/> runs.</summary>
public interface ITask
{
    /// <summary>The configuration that is used when a service registers the task.</summary>
    TaskConfiguration DefaultConfiguration { get; }

    /// <summary>Starts one attempt. A failed result, a rejection and an exception all count as failure.</summary>
    IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance);
}

/// <summary>Information for a task about its current run.</summary>
public class TaskExecutionInstance
{
    /// <summary>Starts at 1 in each run.</summary>
    public int AttemptNumber = 1;
}

public class TaskExecutionResult(bool success)
{
    public static readonly TaskExecutionResult SuccessResult = new(true);

    public bool Success { get; } = success;

    /// <summary>Replaces the task's configuration. A new priority takes effect in the next run.</summary>
    public TaskConfiguration? NewConfiguration;
}

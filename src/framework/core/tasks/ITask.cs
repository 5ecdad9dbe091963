using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>Work that a <see cref="TaskExecutor"/> runs.</summary>
public interface ITask
{
    /// <summary>What the task asks for when a service registers it.</summary>
    TaskConfiguration DefaultConfiguration { get; }

    /// <summary>Starts one attempt. A failed result, a rejection and an exception all count as failure.</summary>
    IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance);
}

/// <summary>What a task knows about its run.</summary>
public class TaskExecutionInstance
{
    /// <summary>Counts from 1 in each run.</summary>
    public int AttemptNumber = 1;
}

public class TaskExecutionResult(bool success)
{
    public static readonly TaskExecutionResult SuccessResult = new(true);

    public bool Success { get; } = success;

    /// <summary>Takes the place of the task's configuration; a new priority counts from the next run on.</summary>
    public TaskConfiguration? NewConfiguration;
}

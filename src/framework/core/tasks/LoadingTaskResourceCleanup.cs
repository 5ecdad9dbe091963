using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>Releases resources that only the last scene needed.</summary>
public sealed class LoadingTaskResourceCleanup : Component, ITask
{
    public TaskConfiguration DefaultConfiguration { get; } = new(priority: 100); // Before the PeriodicTaskService.

    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        var completion = new Deferred<TaskExecutionResult>();
        StartRoutine(CleanUp(completion));
        return completion;
    }

    IEnumerator CleanUp(Deferred<TaskExecutionResult> completion)
    {
        Snitch.Log("Cleaning unused resources...");
        World.RequestMemoryCleanup();
        // The resources are released at the end of this frame.
        yield return null;
        Snitch.Log("Resource cleanup complete.");
        completion.Resolve(TaskExecutionResult.SuccessResult);
    }
}

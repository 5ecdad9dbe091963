using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>Lets go of what only the last scene needed.</summary>
public sealed class LoadingTaskResourceCleanup : Component, ITask
{
    public TaskConfiguration DefaultConfiguration { get; } = new(100);

    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance)
    {
        var done = new Deferred<TaskExecutionResult>();
        StartRoutine(CleanUp(done));
        return done;
    }

    IEnumerator CleanUp(Deferred<TaskExecutionResult> done)
    {
        Snitch.Log("Cleaning unused resources...");
        World.RequestMemoryCleanup();
        // It happens at the end of this frame.
        yield return null;
        Snitch.Log("Resource cleanup complete.");
        done.Resolve(TaskExecutionResult.SuccessResult);
    }
}

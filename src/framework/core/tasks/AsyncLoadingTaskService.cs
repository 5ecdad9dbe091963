/*
 * Collects the tasks for full scene changes and leaves their order, retries and waiting to the
 * executor. Injected tasks are registered on construction; others, such as PeriodicTaskService,
 * register and remove themselves.
 */
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>Runs its tasks during each full scene change, while the loading screen is visible.</summary>
public sealed class AsyncLoadingTaskService : IAsyncLoadingTaskService
{
    readonly TaskExecutor _taskExecutor;

    public AsyncLoadingTaskService(TaskExecutor taskExecutor, List<ITask> loadingTasks)
    {
        _taskExecutor = taskExecutor;
        foreach (var task in loadingTasks) RegisterTask(task, task.DefaultConfiguration);
    }

    /// <summary>
    /// A call during a run waits for that same run.
    /// </summary>
    public IWait ExecuteAsyncLoadingTasks() => _taskExecutor.ExecuteTasks().ToYieldInstruction();
    public void RegisterTask(ITask task, TaskConfiguration config) => _taskExecutor.RegisterTask(task, config);
    public void RemoveTask(ITask task) => _taskExecutor.RemoveTask(task);
}

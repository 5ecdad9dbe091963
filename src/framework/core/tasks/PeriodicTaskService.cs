using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

/// <summary>A task that the services of a game scene need to run from time to time.</summary>
public interface IPeriodicTask : ITask;

/// <summary>Runs the periodic tasks of its context during each full scene change. Failures are ignored.</summary>
public sealed class PeriodicTaskService : Component, ITask
{
    [Inject] readonly TaskExecutor _taskExecutor = null!;
    [Inject] readonly AsyncLoadingTaskService _loadingTaskService = null!;
    [Inject] readonly List<IPeriodicTask> _periodicTasks = null!;

    public TaskConfiguration DefaultConfiguration { get; } = new(priority: 200); // After the LoadingTaskResourceCleanup.

    public void RegisterTask(ITask task, TaskConfiguration config) => _taskExecutor.RegisterTask(task, config);

    public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance) => _taskExecutor.ExecuteTasks()
        .ThenResolveWith(static () => TaskExecutionResult.SuccessResult, static _ => TaskExecutionResult.SuccessResult);

    protected override void Start()
    {
        foreach (var task in _periodicTasks) RegisterTask(task, task.DefaultConfiguration);
        _loadingTaskService.RegisterTask(this, DefaultConfiguration);
    }

    protected override void Destroyed() => _loadingTaskService.RemoveTask(this);
}

using System.Collections;
using Kestra.Vantrel.Util.Promise;

namespace Kestra.Vantrel.Tasks;

// Inside the namespace, where its SortedList takes precedence over that of System.Collections.Generic.
using global::Vantrel.Util;

/// <summary>
/// Runs all registered tasks, those with the lowest priority value first. Callers wait for the whole run. Failed tasks are retried as configured, and never fail the run.
/// </summary>
public class TaskExecutor : Component
{
    /// <summary>Ordered by priority.</summary>
    readonly SortedList<ConfiguredTask, int> _tasks = new();
    readonly List<ConfiguredTask> _tasksToAdd = [];
    readonly List<ConfiguredTask> _tasksToRemove = [];
    readonly List<ConfiguredTask> _executingTasks = [];
    Deferred? _executionPromise;

    /// <summary>Adds a task, which takes part from the next run on.</summary>
    public void RegisterTask(ITask task, TaskConfiguration config) => _tasksToAdd.Add(new(task, config));

    /// <summary>Removes a task. During a run, it is removed only at the end.</summary>
    public void RemoveTask(ITask task)
    {
        var configuredTask = _tasks.FirstOrDefault(candidate => candidate.Task == task) ?? _tasksToAdd.Find(candidate => candidate.Task == task);
        if (configuredTask != null) Unregister(configuredTask);
    }

    /// <summary>Starts a run, or returns the promise of the current one. It is rejected only if the executor is deactivated.</summary>
    public IPromise ExecuteTasks()
    {
        if (_executionPromise != null) return _executionPromise;
        var promise = _executionPromise = new Deferred();
        promise.Always(() => _executionPromise = null);
        // On an inactive object, the coroutine is stopped before its first step and can't reject the promise itself.
        if (StartRoutine(Run(promise)).IsStopped && promise.IsPending()) Cancel(promise);
        return promise;
    }

    IEnumerator Run(Deferred promise)
    {
        foreach (var task in _tasksToAdd) _tasks.Add(task.Configuration.Priority, task);
        _tasksToAdd.Clear();
        bool isDone = false;
        try
        {
            foreach (var task in _tasks)
            {
                bool mustBeAlone = task.Configuration.Parallelism == TaskParallelism.MustExecuteAlone;
                while (mustBeAlone && _executingTasks.Count > 0) yield return null;
                task.ExecutionInstance.AttemptNumber = 0;
                Attempt(task);
                while (mustBeAlone && _executingTasks.Count > 0) yield return null;
            }
            while (_executingTasks.Count > 0) yield return null;
            isDone = true;
        }
        finally
        {
            _tasks.RemoveRange(_tasksToRemove);
            _tasksToRemove.Clear();
            if (!isDone) Cancel(promise);
        }
        promise.Resolve();
    }

    static void Cancel(Deferred promise) => promise.Reject(new OperationCanceledException("The task executor was deactivated before its tasks had ended"));

    void Attempt(ConfiguredTask task)
    {
        task.ExecutionInstance.AttemptNumber++;
        var attempt = Execute(task);
        _executingTasks.Add(task);
        attempt.Always(() => _executingTasks.Remove(task));
        attempt.Done(result => HandleIfActive(task, result));
        attempt.Fail(_ => HandleIfActive(task, new(success: false)));
    }

    /// <summary>Ignores the result if the executor has been deactivated, because the run has then ended.</summary>
    void HandleIfActive(ConfiguredTask task, TaskExecutionResult result)
    {
        if (this.IsAlive() && Object.IsActiveInHierarchy) StartRoutine(HandleResult(task, result));
    }

    IPromise<TaskExecutionResult> Execute(ConfiguredTask task)
    {
        try
        {
            return task.Task.ExecuteTask(task.ExecutionInstance);
        }
        catch (Exception error)
        {
            // A broken task must not keep this run, and with it every later one, pending forever.
            Snitch.LogException(error, this);
            return new Deferred<TaskExecutionResult>().Resolve(new(success: false));
        }
    }

    IEnumerator HandleResult(ConfiguredTask task, TaskExecutionResult result)
    {
        if (result.NewConfiguration is { } configuration)
        {
            if (configuration.Priority != task.Configuration.Priority)
            {
                RemoveFromTasks(task);
                if (!_tasksToAdd.Contains(task)) _tasksToAdd.Add(task);
            }
            task.Configuration = configuration;
        }
        if (result.Success) yield break;

        if (!MayRetry(task))
        {
            if (task.Configuration.RemoveTaskOnFailure) Unregister(task);
            yield break;
        }
        if (task.Configuration.SecondsBetweenRetries is { } seconds) yield return new WaitSeconds(seconds);
        Attempt(task);
    }

    void Unregister(ConfiguredTask task)
    {
        _tasksToAdd.Remove(task);
        RemoveFromTasks(task);
    }

    /// <summary>During a run, which iterates over the tasks, the removal waits until the end.</summary>
    void RemoveFromTasks(ConfiguredTask task)
    {
        if (_executionPromise == null) _tasks.Remove(task);
        else _tasksToRemove.Add(task);
    }

    static bool MayRetry(ConfiguredTask task) => task.Configuration.RetryBehaviouor switch
    {
        TaskFailRetryBehaviour.NoRetry => false,
        TaskFailRetryBehaviour.RetryForever => true,
        _ => task.ExecutionInstance.AttemptNumber < task.Configuration.NumRetries + 1,
    };

    class ConfiguredTask(ITask task, TaskConfiguration configuration)
    {
        public readonly ITask Task = task;
        public TaskConfiguration Configuration = configuration;
        public readonly TaskExecutionInstance ExecutionInstance = new();
    }
}

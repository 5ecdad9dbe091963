/*
 * Checks how an executor orders, retries and removes registered tasks, and when the promise of a
 * run settles. Test tasks wrap a delegate and write their name and attempt number to a shared log,
 * so the log shows the order of execution. Most tests use tasks whose results are ready at once,
 * which lets a whole run finish inside one call. The others hold a promise back to look at a run
 * in progress.
 */
using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class TaskExecutorTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so the world, the executor and the
    /// log start fresh.
    /// </summary>
    readonly TestWorld test = new();
    readonly TaskExecutor executor;
    readonly List<string> log = [];

    public TaskExecutorTests() => executor = test.Add<TaskExecutor>();

    public void Dispose() => test.Dispose();

    sealed class TestTask(Func<int, IPromise<TaskExecutionResult>> execute) : ITask
    {
        public TaskConfiguration DefaultConfiguration => new(priority: 100);
        public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance) => execute(instance.AttemptNumber);
    }

    /// <summary>
    /// Each access creates a promise that is already resolved.
    /// </summary>
    static IPromise<TaskExecutionResult> Succeeded => new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    static IPromise<TaskExecutionResult> Failed => new Deferred<TaskExecutionResult>().Resolve(new(success: false));

    /// <summary>Registers a task that logs its name and the number of each attempt, and then succeeds unless <paramref name="execute"/> decides.</summary>
    TestTask AddTask(string name, TaskConfiguration configuration, Func<IPromise<TaskExecutionResult>>? execute = null)
    {
        var task = new TestTask(attempt =>
        {
            log.Add($"{name} {attempt}");
            return execute == null ? Succeeded : execute();
        });
        executor.RegisterTask(task, configuration);
        return task;
    }

    /// <summary>Runs all tasks and returns what they log.</summary>
    string[] RunTasks()
    {
        log.Clear();
        // Requires the run to end within the call, so it does not suit tasks whose promise is
        // still open.
        Assert.True(executor.ExecuteTasks().IsResolved());
        return [.. log];
    }

    [Fact]
    public void Tasks_run_by_priority_and_an_exclusive_task_runs_alone()
    {
        var running = new Deferred<TaskExecutionResult>();
        var alone = new Deferred<TaskExecutionResult>();
        AddTask("last", new(priority: 300));
        // Held open by its own promise, so that the test can see that "last" does not start beside
        // it.
        AddTask("alone", new(priority: 200) { Parallelism = TaskParallelism.MustExecuteAlone }, () => alone);
        AddTask("first", new(priority: 100), () => running);
        AddTask("second", new(priority: 100));

        var run = executor.ExecuteTasks();
        // A call during a run joins it and returns the same promise.
        Assert.Same(run, executor.ExecuteTasks());
        // "second" starts although "first" is unfinished, because they share a priority. The
        // exclusive task has to wait for both.
        Assert.Equal(["first 1", "second 1"], log);
        // A rejected promise ends the task like a failed result, and the run goes on to the next
        // priority.
        running.Reject(new("counts as a failure only"));
        test.Step(2);
        Assert.Equal("alone 1", log[^1]);
        alone.Resolve(TaskExecutionResult.SuccessResult);
        test.Step(2);

        Assert.Equal("last 1", log[^1]);
        // The run resolves even though one of its tasks failed.
        Assert.True(run.IsResolved());
    }

    [Fact]
    public void A_failed_task_is_retried_as_configured_and_can_then_be_removed()
    {
        // NumRetries does not count the first attempt: 1 + 2 retries give three entries. Only
        // after the last one is the task removed.
        AddTask("a", new(priority: 1) { RetryBehaviouor = TaskFailRetryBehaviour.RetryNumTimes, NumRetries = 2, RemoveTaskOnFailure = true }, () => Failed);

        Assert.Equal(["a 1", "a 2", "a 3"], RunTasks());
        Assert.Empty(RunTasks());

        // The result of a task can change its configuration, which then applies to this failure.
        var failure = new TaskExecutionResult(success: false) { NewConfiguration = new(priority: 2) { RemoveTaskOnFailure = true } };
        // The registered configuration does not ask for removal, so the task can only disappear
        // through the one in its result.
        AddTask("b", new(priority: 1), () => new Deferred<TaskExecutionResult>().Resolve(failure));
        Assert.Equal(["b 1"], RunTasks());
        Assert.Empty(RunTasks());
    }

    [Fact]
    public void A_throwing_task_fails_without_blocking_the_run()
    {
        // Set before the run because the exception is logged as an error.
        test.ExpectsErrors = true;
        AddTask("broken", new(priority: 1), () => throw new FormatException());
        AddTask("next", new(priority: 2));

        Assert.Equal(["broken 1", "next 1"], RunTasks());
        // Without removal on failure the task stays registered and is tried again in the next run,
        // starting at attempt 1.
        Assert.Equal(["broken 1", "next 1"], RunTasks());
        // One error in each run.
        Assert.Equal(2, test.Entries.Count);
    }

    [Fact]
    public void A_new_priority_applies_from_the_next_run_even_if_a_late_retry_sets_it()
    {
        AddTask("b", new(priority: 2));
        // Fails once. The second attempt succeeds and gives the task a priority after that of "b".
        int attempts = 0;
        // The counter lives outside the delegate, so the attempts share it: 1 fails without a new
        // configuration, 2 succeeds and sets priority 3.
        AddTask("a", new(priority: 1) { RetryBehaviouor = TaskFailRetryBehaviour.RetryForever, SecondsBetweenRetries = 1 }, () =>
            new Deferred<TaskExecutionResult>().Resolve(new(success: ++attempts > 1) { NewConfiguration = attempts > 1 ? new(priority: 3) : null }));

        // The run does not wait for the delayed retry. It resolves after "b", while "a" is still
        // due for a second attempt.
        Assert.Equal(["a 1", "b 1"], RunTasks());
        // Just longer than the one second between attempts, so the retry takes place outside of a
        // run.
        test.RunSeconds(1.1);
        Assert.Equal("a 2", log[^1]);
        // "a" now has priority 3 and follows "b" with 2. Its attempt number starts again at 1.
        Assert.Equal(["b 1", "a 1"], RunTasks());
    }

    [Fact]
    public void Deactivating_a_task_executor_rejects_its_run_and_allows_a_new_one_later()
    {
        var slowResult = new Deferred<TaskExecutionResult>();
        AddTask("slow", new(priority: 1), () => slowResult);
        var run = executor.ExecuteTasks();
        executor.Object.SetActive(false);
        Assert.True(run.IsRejected());
        // This result arrives after its run was rejected and must not disturb the next one. It
        // also lets the task finish at once there.
        slowResult.Resolve(TaskExecutionResult.SuccessResult);

        executor.Object.SetActive(true);
        Assert.Equal(["slow 1"], RunTasks());
    }

    [Fact]
    public void A_task_can_be_removed_before_its_first_run()
    {
        // The task must leave no trace in the log, although it was registered before "b" with the
        // same priority.
        executor.RemoveTask(AddTask("a", new(priority: 1)));
        var b = AddTask("b", new(priority: 1));

        Assert.Equal(["b 1"], RunTasks());
        executor.RemoveTask(b);
        Assert.Empty(RunTasks());
    }
}

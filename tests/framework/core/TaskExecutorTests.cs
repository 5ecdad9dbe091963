using Kestra.Vantrel.Tasks;
using Kestra.Vantrel.Util.Promise;
using Vell.Engine.Testing;

namespace Vell.Framework.Tests.Core;

public sealed class TaskExecutorTests : IDisposable
{
    readonly TestWorld world = new();
    readonly TaskExecutor executor;
    readonly List<string> log = [];

    public TaskExecutorTests() => executor = world.Add<TaskExecutor>();

    public void Dispose() => world.Dispose();

    sealed class Work(Func<int, IPromise<TaskExecutionResult>> execute) : ITask
    {
        public TaskConfiguration DefaultConfiguration => new(100);
        public IPromise<TaskExecutionResult> ExecuteTask(TaskExecutionInstance instance) => execute(instance.AttemptNumber);
    }

    static IPromise<TaskExecutionResult> Succeeded => new Deferred<TaskExecutionResult>().Resolve(TaskExecutionResult.SuccessResult);
    static IPromise<TaskExecutionResult> Failed => new Deferred<TaskExecutionResult>().Resolve(new(false));

    Work Add(string name, TaskConfiguration configuration, Func<IPromise<TaskExecutionResult>>? execute = null)
    {
        var task = new Work(attempt =>
        {
            log.Add($"{name} {attempt}");
            return execute == null ? Succeeded : execute();
        });
        executor.RegisterTask(task, configuration);
        return task;
    }

    string[] Run()
    {
        log.Clear();
        Assert.True(executor.ExecuteTasks().IsResolved());
        return [.. log];
    }

    [Fact]
    public void Tasks_run_by_priority_and_an_exclusive_task_runs_alone()
    {
        var running = new Deferred<TaskExecutionResult>();
        var alone = new Deferred<TaskExecutionResult>();
        Add("last", new(300));
        Add("alone", new(200) { Parallelism = TaskParallelism.MustExecuteAlone }, () => alone);
        Add("first", new(100), () => running);
        Add("second", new(100));

        var run = executor.ExecuteTasks();
        Assert.Same(run, executor.ExecuteTasks());
        Assert.Equal(["first 1", "second 1"], log);
        running.Reject(new("counts as a failure only"));
        world.Step(2);
        Assert.Equal("alone 1", log[^1]);
        alone.Resolve(TaskExecutionResult.SuccessResult);
        world.Step(2);

        Assert.Equal("last 1", log[^1]);
        Assert.True(run.IsResolved());
    }

    [Fact]
    public void A_failed_task_is_retried_as_configured_and_can_then_be_removed()
    {
        Add("a", new(1) { RetryBehaviouor = TaskFailRetryBehaviour.RetryNumTimes, NumRetries = 2, RemoveTaskOnFailure = true }, () => Failed);

        Assert.Equal(["a 1", "a 2", "a 3"], Run());
        Assert.Empty(Run());

        var last = new TaskExecutionResult(false) { NewConfiguration = new(2) { RemoveTaskOnFailure = true } };
        Add("b", new(1), () => new Deferred<TaskExecutionResult>().Resolve(last));
        Assert.Equal(["b 1"], Run());
        Assert.Empty(Run());
    }

    [Fact]
    public void A_throwing_task_fails_without_blocking_the_run()
    {
        world.ExpectsErrors = true;
        Add("broken", new(1), () => throw new FormatException());
        Add("next", new(2));

        Assert.Equal(["broken 1", "next 1"], Run());
        Assert.Equal(["broken 1", "next 1"], Run());
        Assert.Equal(2, world.Entries.Count);
    }

    [Fact]
    public void A_new_priority_applies_from_the_next_run_even_if_a_late_retry_sets_it()
    {
        Add("b", new(2));
        int attempts = 0;
        Add("a", new(1) { RetryBehaviouor = TaskFailRetryBehaviour.RetryForever, SecondsBetweenRetries = 1 }, () =>
            new Deferred<TaskExecutionResult>().Resolve(new(++attempts > 1) { NewConfiguration = attempts > 1 ? new(3) : null }));

        Assert.Equal(["a 1", "b 1"], Run());
        world.RunSeconds(1.1);
        Assert.Equal("a 2", log[^1]);
        Assert.Equal(["b 1", "a 1"], Run());
    }

    [Fact]
    public void Deactivating_a_task_executor_rejects_its_run_and_allows_a_new_one_later()
    {
        var slow = new Deferred<TaskExecutionResult>();
        Add("slow", new(1), () => log.Count == 1 ? slow : Succeeded);
        var run = executor.ExecuteTasks();
        executor.Object.SetActive(false);
        Assert.True(run.IsRejected());
        slow.Resolve(TaskExecutionResult.SuccessResult);

        executor.Object.SetActive(true);
        Assert.Equal(["slow 1"], Run());
    }

    [Fact]
    public void A_task_can_be_removed_before_its_first_run()
    {
        executor.RemoveTask(Add("a", new(1)));
        var b = Add("b", new(1));

        Assert.Equal(["b 1"], Run());
        executor.RemoveTask(b);
        Assert.Empty(Run());
    }
}

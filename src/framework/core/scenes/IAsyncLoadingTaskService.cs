namespace Kestra.Vantrel.Tasks;

/// <summary>Runs tasks while the loading screen is visible.</summary>
public interface IAsyncLoadingTaskService
{
    /// <summary>The wait ends when all tasks have run.</summary>
    IWait ExecuteAsyncLoadingTasks();
}

namespace Kestra.Vantrel.Tasks;

/// <summary>Work that is done while the loading screen is up.</summary>
public interface IAsyncLoadingTaskService
{
    /// <summary>Over when all tasks have run.</summary>
    IWait ExecuteAsyncLoadingTasks();
}

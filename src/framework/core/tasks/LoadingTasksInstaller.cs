namespace Kestra.Vantrel.Tasks;

/// <summary>What is done between any two scenes. Contexts below may bring a <see cref="PeriodicTaskService"/> of their own.</summary>
public sealed class LoadingTasksInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<TaskExecutor>().ToNewComponentOnNewObject();
        Container.Bind<AsyncLoadingTaskService>().AndInterfaces().Single();
        Container.Bind<ITask>().To<LoadingTaskResourceCleanup>().ToNewComponentOnNewObject().WhenInjectedInto<AsyncLoadingTaskService>();
    }
}

namespace Kestra.Vantrel.Tasks;

/// <summary>Binds the tasks that run during full scene changes. Contexts below can add their own <see cref="PeriodicTaskService"/>.</summary>
public sealed class LoadingTasksInstaller : Installer
{
    public override void InstallBindings()
    {
        // Not single: each service has its own tasks.
        Container.Bind<TaskExecutor>().ToNewComponentOnNewObject();
        Container.Bind<AsyncLoadingTaskService>().AndInterfaces().Single();
        Container.Bind<ITask>().To<LoadingTaskResourceCleanup>().ToNewComponentOnNewObject().WhenInjectedInto<AsyncLoadingTaskService>();
    }
}

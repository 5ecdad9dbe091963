namespace Vell.Engine;

/// <summary>An installer that another installer runs. Its constructor and members are injected like those of any class.</summary>
public abstract class Installer : IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

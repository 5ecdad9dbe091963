namespace Vell.Engine;

/// <summary>An installer run by another one; its constructor and members are filled like any other class.</summary>
public abstract class Installer : IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

namespace Vell.Engine;

/// <summary>An installer with authored values in a scene or template. It runs with the nearest context above it.</summary>
public abstract class InstallerComponent : Component, IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

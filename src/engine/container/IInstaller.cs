namespace Vell.Engine;

/// <summary>Something that binds services into a context. It is filled first, from what earlier installers bound.</summary>
public interface IInstaller
{
    void InstallBindings();
}

/// <summary>An installer run by another one; its constructor and members are filled like any other class.</summary>
public abstract class Installer : IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

/// <summary>An installer with authored values in a scene or template. It runs with the nearest context above it.</summary>
public abstract class InstallerComponent : Component, IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

/// <summary>An installer stored as an asset; run it with <see cref="Container.Install(IInstaller)"/>.</summary>
public abstract class InstallerAsset : Asset, IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

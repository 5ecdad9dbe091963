namespace Vell.Engine;

/// <summary>An installer stored as an asset; run it with <see cref="Container.Install(IInstaller)"/>.</summary>
public abstract class InstallerAsset : Asset, IInstaller
{
    [Inject] protected readonly Container Container = null!;

    public abstract void InstallBindings();
}

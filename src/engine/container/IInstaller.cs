namespace Vell.Engine;

/// <summary>Something that binds services into a context. It is filled first, from what earlier installers bound.</summary>
public interface IInstaller
{
    void InstallBindings();
}

namespace Vell.Engine;

/// <summary>An object that adds bindings to a context. It is injected first, from the bindings of earlier installers.</summary>
public interface IInstaller
{
    void InstallBindings();
}

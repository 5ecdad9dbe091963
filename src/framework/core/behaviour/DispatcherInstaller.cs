using Kestra.Vantrel.Util.Dispatcher;

namespace Vell.Framework.Core;

/// <summary>Binds one dispatcher for the context. From the start on, it runs its actions in every frame.</summary>
public class DispatcherInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DispatcherUpdate>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<Dispatcher>().Single();
        Container.Bind<IDispatcher>().ToAlias<Dispatcher>();
    }
}

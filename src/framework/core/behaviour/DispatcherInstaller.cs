using Kestra.Vantrel.Util.Dispatcher;

namespace Vell.Framework.Core;

/// <summary>One dispatcher for the context, which runs its work every frame from the start on.</summary>
public class DispatcherInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<DispatcherUpdate>().ToNewComponentOnNewObject().Single().Eager();
        Container.Bind<Dispatcher>().Single();
        Container.Bind<IDispatcher>().ToAlias<Dispatcher>();
    }
}

using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Binds time, assets and the sounds of menus. Audio playback and the player's preferences have to be bound already.</summary>
public sealed class ServicesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<FrameRateManager>().AndInterfaces().Single();
        Container.Bind<TimeDilationManager>().ToNewComponentOnNewObject().Single();
        Container.Bind<IPauseGameService>().ToAlias<TimeDilationManager>();
        Container.Bind<FrameTimeSlicer>().ToNewComponentOnNewObject().Single();
        Container.Bind<ResourcesService>().ToNewComponentOnNewObject().Single();
        Container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        Container.Bind<UISoundManager>().ToComponentOfTemplate(UISoundManager.Template).Single();
    }
}

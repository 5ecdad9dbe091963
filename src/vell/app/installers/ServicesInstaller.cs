using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.App;

/// <summary>Time, assets and the sounds of menus. What plays them and the player's preferences are bound above.</summary>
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

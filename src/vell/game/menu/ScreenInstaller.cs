using Kestra.Vantrel.Util;
using Vell.Game.Shop;

namespace Vell.Game.Menu;

/// <summary>Binds what every scene with a UI needs: depth sorting, effects, the pointing finger. The scene binds its cameras' configurations.</summary>
public sealed class ScreenInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<PoolingService>().ToNewComponentOnNewObject("Pooling Service").Single();
        // Factories that ask for a Transform use it as the parent of their pooled objects.
        Container.Bind<Transform>().ToGetter<PoolingService>(static pool => pool.Transform).Single();
        Container.Bind<CameraIdentifierService>().Single();
        Container.BindFactory<CameraDepthSorter.Factory>().ToNewComponentOnNewObject();
        // Without an identifier, GetCameraInfo returns the scene's default camera.
        Container.Bind<CameraDepthSorter>().ToGetter<CameraIdentifierService>(static cameras => cameras.GetCameraInfo(identifier: null)!.DepthManager).Single();
        Container.Bind<CameraDepthSorterCanvas>().FromParents();
        Container.Bind<IPointyFingerGraphic>().FromChildren();
        Container.BindFactory<PointyFinger.Factory>().ToComponentOfTemplate(PointyFingerTemplate.Path);
        Container.Bind<ReverseMaskContainer.Factory>().Single();
        Container.Bind<ConfirmableCurrencyPurchaseButton.Factory>().Single();
        Container.Bind<ParticleEffectLibrary>().ToNewComponentOnNewObject().Single();
        Container.Bind<ParticleEffect>().FromParents();
    }
}

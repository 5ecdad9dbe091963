/*
 * Installs two input blockers in one container and checks that a request to one leaves the other
 * alone.
 */
using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class InputBlockerTests
{
    [Fact]
    public void Input_blockers_with_different_identifiers_block_independently()
    {
        using var scene = new TestServiceScene();
        var container = scene.Services;
        foreach (var (identifier, layer) in new[] { ("", 0), ("shop", 1) })
        {
            var installer = container.Instantiator.AddComponent<InputBlockerInstaller>(scene.Scene.Create("Installer"));
            (installer.identifier, installer.layerSortOrder) = (identifier, layer);
            // Both installers use the same template, so the overlays differ only by identifier and
            // sorting order.
            installer.templateInputBlocker = scene.Test.World.Resources.Load<SceneObject>("Prefabs/UI/InputBlockingOverlay");
            container.Install(installer);
        }
        var (mainOverlay, shopOverlay) = (container.Resolve<IInputBlockingOverlay>(), container.Resolve<IInputBlockingOverlay>("shop"));
        shopOverlay.RequestBlockInput();
        Assert.Equal((false, true), (mainOverlay.IsBlocking, shopOverlay.IsBlocking));
        // Resolving again must give the same overlay, otherwise a block requested in one place
        // would go unnoticed in another.
        Assert.Same(shopOverlay, container.Resolve<IInputBlockingOverlay>("shop"));
    }
}

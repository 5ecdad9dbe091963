using Vell.Game.Menu;

namespace Vell.Tests.Menu;

public class InputBlockerTests
{
    [Fact]
    public void Each_screen_in_a_context_locks_by_its_own_name()
    {
        using var pieces = new TestServiceScene();
        var container = pieces.Services;
        foreach (string name in new[] { "", "shop" })
        {
            var installer = container.Instantiator.AddComponent<InputBlockerInstaller>(pieces.Scene.Create("Installer"));
            (installer.identifier, installer.layerSortOrder) = (name, name.Length);
            installer.templateInputBlocker = pieces.Test.World.Resources.Load<SceneObject>("Prefabs/UI/InputBlockingOverlay");
            container.Install(installer);
        }
        var (usual, shop) = (container.Resolve<IInputBlockingOverlay>(), container.Resolve<IInputBlockingOverlay>("shop"));
        shop.RequestBlockInput();
        Assert.Equal((false, true), (usual.IsBlocking, shop.IsBlocking));
        Assert.Same(shop, container.Resolve<IInputBlockingOverlay>("shop"));
    }
}

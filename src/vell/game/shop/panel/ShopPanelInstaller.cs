using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Creates the shop's list on its tab.</summary>
public sealed class ShopPanelInstaller : InstallerComponent, IFactory<IVantrelWrapper>
{
    [Authored] public NavigablePanel panel = null!;
    [Authored] public UIRect ShopPanelParent = null!;

    [Inject] readonly ShopPanelFactory panelFlowFactory = null!;

    public override void InstallBindings() =>
        Container.Bind<ShopPanelFlow>().ToMethod(_ => panelFlowFactory.Create(new(ShopPanelParent, this))).Single().Eager();

    /// <summary>Returns the payload that tells the shop's list on which screen it is.</summary>
    public IVantrelWrapper Create() => new BasicActionResponse<ShopPanelProperties>(new(BackButton: null, panel));
}

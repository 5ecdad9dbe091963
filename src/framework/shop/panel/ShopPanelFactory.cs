using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>Creates the shop's list in a given rectangle.</summary>
public sealed class ShopPanelFactory : Factory<ShopPanelConfig, ShopPanelFlow>
{
    public override ShopPanelFlow Create(ShopPanelConfig config)
    {
        var flow = base.Create(config);
        flow.Transform.SetParent(config.Parent, keepWorldPlace: false);
        ((UIRect)flow.Transform).FillParentContainer();
        return flow;
    }
}

/// <param name="PanelPayloadFactory">Creates the screen's data for the controller. Called when the list is first built.</param>
public sealed record ShopPanelConfig(UIRect Parent, IFactory<IVantrelWrapper?>? PanelPayloadFactory);

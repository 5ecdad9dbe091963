using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>Fills a rectangle with the shop's list.</summary>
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

/// <param name="PanelPayloadFactory">What the controller learns of the screen; asked when the list is first built.</param>
public sealed record ShopPanelConfig(UIRect Parent, IFactory<IVantrelWrapper?>? PanelPayloadFactory);

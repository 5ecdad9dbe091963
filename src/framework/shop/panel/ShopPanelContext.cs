using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>One screen with the shop, as the controller knows it.</summary>
/// <param name="PanelPayload">From whoever opened the shop.</param>
/// <param name="ControllerPayload">What the controller keeps for this screen.</param>
public sealed record ShopPanelContext(IVantrelWrapper? PanelPayload, IVantrelWrapper? ControllerPayload, ShopPanelFlow Panel);

public readonly record struct ShopClickContext(ShopPanelContext PanelContext, IVantrelWrapper? ClickPayload);

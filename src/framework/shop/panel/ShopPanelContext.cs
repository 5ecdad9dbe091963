using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>The data of one screen that shows the shop.</summary>
/// <param name="PanelPayload">The data from the code that opened the shop.</param>
/// <param name="ControllerPayload">The controller's own data for this screen.</param>
public sealed record ShopPanelContext(IVantrelWrapper? PanelPayload, IVantrelWrapper? ControllerPayload, ShopPanelFlow Panel);

public readonly record struct ShopClickContext(ShopPanelContext PanelContext, IVantrelWrapper? ClickPayload);

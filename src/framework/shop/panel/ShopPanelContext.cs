using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>The data of one screen that shows the shop.</summary>
/// <param name="PanelPayload">The data from the code that opened the shop.</param>
/// <param name="ControllerPayload">The data that the <see cref="IShopControllerService"/> has created for this screen.</param>
/// <param name="Panel">The shop's list on this screen.</param>
public sealed record ShopPanelContext(IVantrelWrapper? PanelPayload, IVantrelWrapper? ControllerPayload, ShopPanelFlow Panel);

/// <param name="ClickPayload">The data that the controller has attached to the clicked entry.</param>
public readonly record struct ShopClickContext(ShopPanelContext PanelContext, IVantrelWrapper? ClickPayload);

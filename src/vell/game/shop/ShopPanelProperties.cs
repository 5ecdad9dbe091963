using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Describes where the shop is shown.</summary>
/// <param name="BackButton">Null where the shop is a tab.</param>
public sealed record ShopPanelProperties(BackButton? BackButton, IPanel Panel);

/*
 * Ties a typed custom item interface to the root store's items of one type.
 */
using Vantrel.Online.CustomItems;

namespace Vell.Game.Profile;

public sealed class GameTypedCustomItemInterfaceFactory(ICustomItemStore rootItemStore)
{
    public GameTypedCustomItemInterface Create(string type) => new(rootItemStore.GetItemStore(type));
}

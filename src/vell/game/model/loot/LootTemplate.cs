namespace Vell.Game.Model;

/// <summary>The description of a crystal (a loot box) to create. A crystal that is ready to open needs no timer.</summary>
public sealed class LootTemplate(ILootBase lootBase, bool isReadyToOpen)
{
    public ILootBase lootBase = lootBase;
    public bool isReadyToOpen = isReadyToOpen;
}

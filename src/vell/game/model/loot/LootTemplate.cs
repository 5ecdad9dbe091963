namespace Vell.Game.Model;

/// <summary>A loot box that is still to be made; one that is ready to open needs no timer.</summary>
public sealed class LootTemplate(ILootBase lootBase, bool isReadyToOpen)
{
    public ILootBase lootBase = lootBase;
    public bool isReadyToOpen = isReadyToOpen;
}

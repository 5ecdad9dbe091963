using Vell.Framework.Online;

namespace Vell.App.Debug;

/// <summary>Fills a player's collection with items that take weeks to collect in the game. The server isn't notified.</summary>
public sealed class CollectionFiller(Container services)
{
    /// <summary>Adds one crystal of each kind. The first is being unlocked.</summary>
    public void FillCrystals()
    {
        var inventory = services.Resolve<Inventory>();
        var creator = services.Resolve<InventoryLootBoxCreator>();
        var unlockStart = services.Resolve<ITimeService>().CurrentGlobalUTCDateTime.AddMinutes(-10);
        foreach (string kind in services.Resolve<VellScriptableDatabase>().AllLootBaseList.Keys.Order(StringComparer.Ordinal).Reverse())
            if (creator.CreateLootBoxInstance(out var crystal, kind, "gallery_" + kind, readyToOpen: false, startUnlockDate: null, 0)) inventory.AddLoot(crystal, isNew: false);
        string first = inventory.GetAllLoots()[0].InstanceID;
        inventory.StartLootUnlock(first, unlockStart);
        inventory.SlotLoot(0, first);
    }

    /// <summary>Adds many aliens, of all kinds, tiers and levels.</summary>
    public void AddAliens(int count)
    {
        var inventory = services.Resolve<Inventory>();
        var creator = services.Resolve<InventoryAlienCreator>();
        string[] kinds = [.. services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Keys.Order(StringComparer.Ordinal)];
        for (int i = 0; i < count; i++)
        {
            int tier = Math.Max(1, 5 - i / 8);
            if (creator.TryCreateAlienInstance(out var alien, kinds[i * 7 % kinds.Length], "0", $"gallery{i}", tier, i * 5 % (tier * 6) + 1, 0))
                inventory.AddAlien(alien, isNew: i is 3 or 6);
        }
        for (int i = 0; i < 3; i++) inventory.EquipAlien(i, $"gallery{i}");
    }
}

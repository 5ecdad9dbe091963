using Vell.Framework.Online;

namespace Vell.App.Debug;

/// <summary>Fills a player's collection with items that take weeks to collect in the game. The server isn't notified.</summary>
public sealed class CollectionFiller(Container services)
{
    /// <summary>Adds one crystal of each kind. The first has been unlocking for ten minutes.</summary>
    public void AddCrystals()
    {
        var inventory = services.Resolve<Inventory>();
        var creator = services.Resolve<InventoryLootBoxCreator>();
        var unlockStart = services.Resolve<ITimeService>().CurrentGlobalUTCDateTime.AddMinutes(-10);
        foreach (string kind in services.Resolve<VellScriptableDatabase>().AllLootBaseList.Keys.Order(StringComparer.Ordinal).Reverse())
            if (creator.CreateLootBoxInstance(out var crystal, kind, "gallery_" + kind, readyToOpen: false, startUnlockDate: null, timerReducedBySeconds: 0))
                inventory.AddLoot(crystal, isNew: false);
        string firstId = inventory.GetAllLoots()[0].InstanceID;
        inventory.StartLootUnlock(firstId, unlockStart);
        inventory.SlotLoot(slotIndex: 0, firstId);
    }

    /// <summary>Adds many aliens, of all kinds, tiers and levels.</summary>
    public void AddAliens(int count)
    {
        var inventory = services.Resolve<Inventory>();
        var creator = services.Resolve<InventoryAlienCreator>();
        string[] kinds = [.. services.Resolve<VellScriptableDatabase>().AllAlienBaseList.Keys.Order(StringComparer.Ordinal)];
        for (int i = 0; i < count; i++)
        {
            // Eight aliens of each tier, from the highest down. The factors only mix the kinds and levels.
            int tier = Math.Max(1, 5 - i / 8), highestLevel = tier * 6;
            if (creator.TryCreateAlienInstance(
                out var alien, kinds[i * 7 % kinds.Length], archetypeID: "0", $"gallery{i}", tier, level: i * 5 % highestLevel + 1, xp: 0))
                inventory.AddAlien(alien, isNew: i is 3 or 6);
        }
        for (int i = 0; i < 3; i++) inventory.EquipAlien(slotIndex: i, $"gallery{i}");
    }
}

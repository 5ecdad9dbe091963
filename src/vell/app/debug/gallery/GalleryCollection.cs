namespace Vell.App.Debug;

/// <summary>Gives the player of a container many aliens, of all kinds, tiers and levels, as after weeks of playing. The server doesn't know.</summary>
public sealed class GalleryCollection(Container services)
{
    readonly Inventory inventory = services.Resolve<Inventory>();

    public void Fill(int count)
    {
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

    /// <summary>Opens the list for the first place of the team.</summary>
    public SelectionPanel ChooseAlien(Action onClose)
    {
        var items = services.Resolve<InventoryUI>();
        var (byTier, byType) = (services.Resolve<SelectionSortingByStarRating>(), services.Resolve<SelectionSortingByTorkType>());
        return services.Resolve<SelectionPanel.Factory>().Create(new()
        {
            onClose = onClose,
            initialFocus = items.GetAlienLoadOut()[0],
            forElements = items.GetAllAliens(),
            additionalSortingMetrics = [byTier, services.Resolve<SelectionSortingByLevel>(), byType, services.Resolve<SelectionSortingByName>()],
            defaultMetric = byTier,
            secondarySortingMetrics = [byTier, byType],
            forcedPrimarySortingMetrics = [services.Resolve<SelectionSortingByEquipped>()],
        });
    }
}

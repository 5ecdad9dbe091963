namespace Vell.App.Debug;

/// <summary>Gives the player of a container many aliens, of all kinds, tiers and levels, as after weeks of playing. The server doesn't know.</summary>
public sealed class GalleryCollection(Container services)
{
    public void Fill(int count)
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

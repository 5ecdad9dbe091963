namespace Vell.Game.Profile;

/// <summary>Sells newly received aliens and heroes if the player already owns one of the same kind that is at least as good.</summary>
public sealed class ItemAutosellService(InventoryManagementProfileInterface inventoryManagement, IReadableInventory inventory)
{
    /// <summary>Adds the sales to the request. Returns false if there are none.</summary>
    /// <param name="receipt">The response that brought the new items. It has been applied, so they are in the inventory.</param>
    public bool AutosellAlienBasedOnReceipt(
        GameProfileModificationRequest request, GameProfileModificationResponse receipt, int maxTierForAutosell)
    {
        // An alien that is being sold no longer counts as a copy. Otherwise two equal new ones would cause each other to be sold.
        var keptAliens = inventory.GetAllAliens().ToList();
        foreach (var alien in receipt.Items.EnumerateAll<ProfileResponseItemAddAlien>())
        {
            if (alien.Tier > maxTierForAutosell) continue;
            var best = keptAliens.Where(IsCopy).MaxBy(copy => (copy.Progress.StarTier.Current, copy.Progress.Level.Current))?.Progress;
            if (best == null || best.StarTier.Current < alien.Tier || best.Level.Current < alien.Level) continue;
            inventoryManagement.DismissTork(request, alien.InstanceID!);
            keptAliens.RemoveAll(other => other.ItemInformation.InstanceID == alien.InstanceID);

            bool IsCopy(IInventoryAlienInstance other) =>
                other.Representation.AlienBase.BaseID == alien.BaseID && other.Progress.ArchetypeId.Current == alien.ArchetypeID
                && other.ItemInformation.InstanceID != alien.InstanceID;
        }
        return keptAliens.Count < inventory.GetAllAliens().Count;
    }

    /// <summary>Does the same for heroes, but ignores their level.</summary>
    /// <inheritdoc cref="AutosellAlienBasedOnReceipt"/>
    public bool AutosellCharacterBasedOnReceipt(
        GameProfileModificationRequest request, GameProfileModificationResponse receipt, int maxTierForAutosell)
    {
        var keptHeroes = inventory.GetAllCharacters().ToList();
        foreach (var hero in receipt.Items.EnumerateAll<ProfileResponseItemAddCharacter>())
        {
            if (hero.Tier > maxTierForAutosell || !keptHeroes.Exists(IsAsGood)) continue;
            inventoryManagement.DismissCharacter(request, hero.InstanceID!);
            keptHeroes.RemoveAll(other => other.ItemInformation.InstanceID == hero.InstanceID);

            bool IsAsGood(IInventoryCharacterInstance other) =>
                other.Representation.CharacterBase.BaseID == hero.BaseID && other.Progress.StarTier.Current >= hero.Tier
                && other.ItemInformation.InstanceID != hero.InstanceID;
        }
        return keptHeroes.Count < inventory.GetAllCharacters().Count;
    }
}

namespace Vell.Game.Profile;

/// <summary>Sells what has just come if the player already has the same at least as good.</summary>
public sealed class ItemAutosellService(InventoryManagementProfileInterface inventoryManagement, IReadableInventory inventory)
{
    /// <summary>Adds the sales to the request; false when there are none.</summary>
    /// <param name="receipt">The answer that brought them. It has been applied: they are in the inventory.</param>
    public bool AutosellAlienBasedOnReceipt(
        GameProfileModificationRequest request, GameProfileModificationResponse receipt, int maxTierForAutosell)
    {
        // What is sold no longer counts as a copy, or of two new ones each would send the other away.
        var kept = inventory.GetAllAliens().ToList();
        foreach (var alien in receipt.Items.EnumerateAll<ProfileResponseItemAddAlien>())
        {
            if (alien.Tier > maxTierForAutosell) continue;
            var best = kept.Where(IsCopy).MaxBy(copy => (copy.Progress.StarTier.Current, copy.Progress.Level.Current))?.Progress;
            if (best == null || best.StarTier.Current < alien.Tier || best.Level.Current < alien.Level) continue;
            inventoryManagement.DismissTork(request, alien.InstanceID!);
            kept.RemoveAll(other => other.ItemInformation.InstanceID == alien.InstanceID);

            bool IsCopy(IInventoryAlienInstance other) =>
                other.Representation.AlienBase.BaseID == alien.BaseID && other.Progress.ArchetypeId.Current == alien.ArchetypeID
                && other.ItemInformation.InstanceID != alien.InstanceID;
        }
        return kept.Count < inventory.GetAllAliens().Count;
    }

    /// <summary>The same for heroes, whose level doesn't count.</summary>
    /// <inheritdoc cref="AutosellAlienBasedOnReceipt"/>
    public bool AutosellCharacterBasedOnReceipt(
        GameProfileModificationRequest request, GameProfileModificationResponse receipt, int maxTierForAutosell)
    {
        var kept = inventory.GetAllCharacters().ToList();
        foreach (var hero in receipt.Items.EnumerateAll<ProfileResponseItemAddCharacter>())
        {
            if (hero.Tier > maxTierForAutosell || !kept.Exists(IsAsGood)) continue;
            inventoryManagement.DismissCharacter(request, hero.InstanceID!);
            kept.RemoveAll(other => other.ItemInformation.InstanceID == hero.InstanceID);

            bool IsAsGood(IInventoryCharacterInstance other) =>
                other.Representation.CharacterBase.BaseID == hero.BaseID && other.Progress.StarTier.Current >= hero.Tier
                && other.ItemInformation.InstanceID != hero.InstanceID;
        }
        return kept.Count < inventory.GetAllCharacters().Count;
    }
}

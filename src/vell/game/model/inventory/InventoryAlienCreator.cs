/*
 * Turns an alien's server data into an owned instance by looking up its definition and combining
 * the localized representation with the progress data. It only reads the inventory, to check
 * generated ids, so the caller must add the new instance itself.
 */
using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Game.Profile;

namespace Vell.Game.Model;

/// <summary>Creates owned aliens from server data, and ids for aliens that the server is asked to grant.</summary>
public sealed class InventoryAlienCreator(
    LocalizationHelper localizationHelper, VellScriptableDatabase scriptableDatabase, IReadableInventory inventory)
{
    public string GenerateUniqueAlienInstanceID() => IdGeneration.GenerateInstanceId("alien-", id => inventory.GetAlien(id) != null);

    /// <summary>
    /// The ids are asserted to be non-null, not checked, so the server data must contain all three.
    /// </summary>
    public bool TryCreateAlienInstance([NotNullWhen(true)] out MutableInventoryAlienInstance? instance, ProfileItemAlien newInfo) =>
        TryCreateAlienInstance(
            out instance, newInfo.BaseID!, newInfo.ArchetypeID!, newInfo.InstanceID!, newInfo.Tier, newInfo.Level, newInfo.XP);

    public bool TryCreateAlienInstance(
        [NotNullWhen(true)] out MutableInventoryAlienInstance? instance, string baseID, string archetypeID, string instanceID, int tier,
        int level, int xp)
    {
        instance = null;
        if (scriptableDatabase.GetAlienBase(baseID) is not { } alienBase)
        {
            Snitch.LogError($"Could not find alien with base id: {baseID} for instance: {instanceID}");
            return false;
        }
        // Each instance starts as new; Inventory.AddAlien clears the mark when it is told that the
        // alien is an old one.
        var data = new MutableTorkInstanceData(instanceID, archetypeID, alienBase.BaseID, level, tier, xp, isNew: true);
        instance = new(AlienRepresentation.Localize(localizationHelper, alienBase, archetypeID), data);
        return true;
    }
}

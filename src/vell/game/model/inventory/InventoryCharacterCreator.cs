/*
 * Turns a hero's server data into an owned instance by looking up the hero's definition and
 * combining its localized representation with progress, item information and energy. The inventory
 * is only read, to check generated ids, so the caller must add the instance itself.
 */
using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Profile;

namespace Vell.Game.Model;

/// <summary>Creates owned heroes from server data, and ids for heroes that the server is asked to grant.</summary>
public sealed class InventoryCharacterCreator(
    LocalizationHelper localizationHelper, VellScriptableDatabase scriptableDatabase, IReadableInventory inventory, ITimeService timeService)
{
    /// <summary>
    /// The callback reports ids that an owned hero already has; ids of other kinds of items aren't
    /// compared.
    /// </summary>
    public string GenerateUniqueCharacterInstanceID() => IdGeneration.GenerateInstanceId("character-", id => inventory.GetCharacter(id) != null);

    public bool TryCreateCharacterInstance(
        [NotNullWhen(true)] out MutableInventoryCharacterInstance? instance, ProfileItemCharacter newCharInfo) =>
        TryCreateCharacterInstance(
            out instance, newCharInfo.BaseID!, newCharInfo.InstanceID!, newCharInfo.Tier, newCharInfo.Level, newCharInfo.XP,
            newCharInfo.BoostLevels, newCharInfo.Energy);

    /// <param name="energy">If null, the hero has full energy.</param>
    public bool TryCreateCharacterInstance(
        [NotNullWhen(true)] out MutableInventoryCharacterInstance? instance, string baseID, string instanceID, int tier, int level, int xp,
        IEnumerable<int>? boostLevels, EnergyAtTimestamp? energy)
    {
        instance = null;
        // An unknown base id is logged and gives false with a null instance, so callers must test
        // the result.
        if (scriptableDatabase.GetCharacterBase(baseID) is not { } characterBase)
        {
            Snitch.LogError($"Could not retrieve character base '{baseID}' while trying to create character instance!");
            return false;
        }
        // Without stored energy, the hero gets kEnergyMax stamped with the current time from the
        // time service. The instance starts as new until Inventory.AddCharacter decides otherwise.
        instance = new(
            CharacterRepresentation.Localize(localizationHelper, characterBase), new(tier, level, xp, boostLevels),
            new(instanceID, isNew: true),
            energy ?? new(timeService.CurrentGlobalUTCDateTime, MutableInventoryCharacterInstance.kEnergyMax));
        return true;
    }
}

/*
 * Turns an inventory into plain text lines, so that tests can compare two profiles as lists of
 * strings and see in a failure which thing differs. Currencies, aliens, heroes and boxes get a
 * line each, and the whole team shares one.
 */
using System.Globalization;

namespace Vell.Tests.Profile;

/// <summary>
/// Lines follow the inventory's own order, so callers sort them before comparing. ExpectedProfile
/// writes the same form, such as "alien alien-0 rhamok tier 2 level 1 xp 0", and has to change
/// along with it.
/// </summary>
static class InventoryDescription
{
    /// <summary>Returns a line for each thing that the player owns, to compare two inventories.</summary>
    public static string[] Describe(this IReadableInventory inventory) =>
    [
        .. Enum.GetValues<CurrencyType>().Select(type => $"{type} {inventory.GetCurrency(type)}"),
        .. inventory.GetAllAliens().Select(alien => $"alien {alien.ItemInformation.InstanceID} {alien.Representation.AlienBase.BaseID}"
            + $" tier {alien.Progress.StarTier.Current} level {alien.Progress.Level.Current} xp {alien.Progress.XP.Current}"),
        .. inventory.GetAllCharacters().Select(hero => $"hero {hero.ItemInformation.InstanceID} {hero.Representation.CharacterBase.BaseID}"
            + $" tier {hero.Progress.StarTier.Current} level {hero.Progress.Level.Current}"
            + $" boosts {string.Join(',', hero.Progress.BoostSlots.Select(slot => slot.Current))}"
            + $" energy {hero.EnergySetting.EnergyAtTimestamp.EnergyAmount}"),
        .. inventory.GetAllLoots().Select(crystal => $"box {crystal.InstanceID} {crystal.LootBase.BaseID} reduced {crystal.SecondsTimerReduced}"
            + $" since {crystal.TimeWrapper.UTCStartDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)}"),
        "team " + string.Join(',', inventory.GetCharacterLoadOut().Concat(inventory.GetAlienLoadOut()).Concat(inventory.GetLootLoadOut())
            .Select(slot => slot.SlottedItem)),
    ];
}

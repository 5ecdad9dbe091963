/*
 * Gathers the progress, texts, stats and energy source of a hero for a battle. FactoryFromBase
 * starts from base data and plain numbers and looks the texts up itself, while
 * FactoryFromInventoryCharacter takes the id, progress and texts from an owned hero. Both compute
 * the stats once, from the star tier and level at that moment, but the energy of an owned hero is
 * calculated anew at each reading.
 */
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Online;

namespace Vell.Game.Model;

/// <summary>Everything that a battle needs to create a hero. The stats are calculated when the recipe is made, and don't follow later progress.</summary>
public sealed class CharacterInstanceRecipe
{
    /// <summary>Empty for a hero that the player does not own.</summary>
    public string InstanceID { get; set; } = "";
    public required ICharacterProgress Progress { get; set; }
    public required ICharacterRepresentation Representation { get; set; }
    public required CharacterStats Stats { get; set; }
    public required IEnergyReadingSource EnergyReadingSource { get; set; }

    public sealed class FactoryFromBase(CharacterStats.Factory characterStatsFactory, LocalizationHelper localizationHelper)
    {
        /// <summary>
        /// The boost levels go only into the progress, not into the calculation of the stats, and
        /// may be null.
        /// </summary>
        public CharacterInstanceRecipe Create(ICharacterBase characterBase, int starTier, int level, IReadOnlyList<int>? boostLevels) => new()
        {
            Representation = CharacterRepresentation.Localize(localizationHelper, characterBase),
            Progress = new MutableCharacterProgress(starTier, level, xp: 0, boostLevels),
            Stats = characterStatsFactory.Create(characterBase, starTier, level),
            // Has no effect: a hero without an instance id always fights with full energy.
            EnergyReadingSource = new HardcodedEnergyReadingSource(amount: 0),
        };

        public sealed class HardcodedEnergyReadingSource(int amount) : IEnergyReadingSource
        {
            /// <summary>
            /// One reading, made in the constructor, that doesn't grow with time and changes only
            /// when it is set.
            /// </summary>
            public EnergyReading EnergyReading { get; set; } = new(amount, MutableInventoryCharacterInstance.kEnergyMax, TimeSpan.Zero);
        }
    }

    public sealed class FactoryFromInventoryCharacter(CharacterStats.Factory characterStatsFactory, EnergyMeterService energyMeterService)
    {
        /// <summary>
        /// Star tier and level are read through Current during this call, so it must come after any
        /// upgrade that the battle should count.
        /// </summary>
        public CharacterInstanceRecipe Create(IInventoryCharacterInstance inventoryCharacter) => new()
        {
            InstanceID = inventoryCharacter.ItemInformation.InstanceID,
            Representation = inventoryCharacter.Representation,
            Progress = inventoryCharacter.Progress,
            EnergyReadingSource = new InventoryEnergyReadingSource(inventoryCharacter, energyMeterService),
            Stats = characterStatsFactory.Create(
                inventoryCharacter.Representation.CharacterBase, inventoryCharacter.Progress.StarTier.Current,
                inventoryCharacter.Progress.Level.Current),
        };

        public sealed class InventoryEnergyReadingSource(IInventoryCharacterInstance character, EnergyMeterService energyMeterService)
            : IEnergyReadingSource
        {
            /// <summary>
            /// Calculated at each access, so two readings from the same recipe can differ. Code
            /// that needs one consistent value should keep the result in a variable.
            /// </summary>
            public EnergyReading EnergyReading => energyMeterService.CalculateEnergy(character.EnergySetting);
        }
    }
}

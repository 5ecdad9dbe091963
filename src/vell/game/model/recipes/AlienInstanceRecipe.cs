using Vell.Framework.Localization;

namespace Vell.Game.Model;

/// <summary>Everything that a battle needs to create an alien. The stats are calculated when the recipe is made, and don't follow later progress.</summary>
public sealed class AlienInstanceRecipe
{
    /// <summary>Null for an alien that the player does not own.</summary>
    public string? InstanceID { get; set; }
    public required IAlienProgress Progress { get; set; }
    public required IAlienRepresentation Representation { get; set; }
    public required AlienStats Stats { get; set; }

    public sealed class FactoryFromBase(LocalizationHelper localizationHelper, AlienStats.Factory alienStatsFactory)
    {
        public AlienInstanceRecipe Create(IAlienBase alienBase, string archetypeId, int starTier, int level) => new()
        {
            Representation = AlienRepresentation.Localize(localizationHelper, alienBase, archetypeId),
            Progress = new AlienProgress(starTier, level, xp: 0, archetypeId),
            Stats = alienStatsFactory.Create(alienBase, starTier, level, characterInstance: null),
        };
    }

    public sealed class FactoryFromInventoryAlien(AlienStats.Factory alienStatsFactory)
    {
        /// <param name="characterInstance">The hero that the alien fights for.</param>
        public AlienInstanceRecipe Create(IInventoryAlienInstance inventoryAlien, CharacterInstanceRecipe? characterInstance) => new()
        {
            InstanceID = inventoryAlien.ItemInformation.InstanceID,
            Representation = inventoryAlien.Representation,
            Progress = inventoryAlien.Progress,
            Stats = alienStatsFactory.Create(
                inventoryAlien.Representation.AlienBase, inventoryAlien.Progress.StarTier.Current, inventoryAlien.Progress.Level.Current,
                characterInstance),
        };
    }
}

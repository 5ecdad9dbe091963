using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.Collection;

/// <summary>Shows the team's total health, and the strength that its hero adds to the aliens.</summary>
public sealed class TeamStats : Component
{
    [Authored] public Label Health = null!;
    [Authored] public Label Strength = null!;

    [Inject] readonly IReadableInventory inventory = null!;
    [Inject] readonly CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter heroRecipes = null!;
    [Inject] readonly AlienInstanceRecipe.FactoryFromInventoryAlien alienRecipes = null!;

    public void Refresh()
    {
        var team = inventory.CreateTeamAliens(alienRecipes, inventory.CreateTeamCharacters(heroRecipes));
        Health.Text = team.Sum(static alien => alien.Stats.GetStat(AlienStatType.Health).TotalStatValue).ToString(World.Typography.Culture);
        // All aliens have the same hero and thus the same bonus.
        float bonus = team.Count == 0 ? 0 : team[0].Stats.GetStat(AlienStatType.Strength).BonusStat.Sum(static bonus => bonus.bonusAmount);
        Strength.Text = Percents.Format(bonus, sign: "+");
    }
}

using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Shows how likely a crystal is to contain a reward of a certain star tier.</summary>
public sealed class LootChanceComp : Component
{
    [Authored] public StarRow stars = null!;
    [Authored] public Label percentChange = null!;

    /// <param name="chance">Null hides the component.</param>
    public void Configure(LootChance? chance)
    {
        Object.SetActive(chance != null);
        if (chance is not { } knownChance) return;
        stars.Count = knownChance.StarTier;
        percentChange.Text = Percents.Of(MathF.Round(knownChance.Chance, 2));
    }
}

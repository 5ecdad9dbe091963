using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Shows how likely a crystal is to contain a reward of a certain star tier.</summary>
public sealed class LootChanceComp : Component
{
    [Authored] public StarRow stars = null!;
    [Authored] public Label percentText = null!;

    /// <param name="chance">Null hides the component.</param>
    public void Configure(LootChance? chance)
    {
        Object.SetActive(chance != null);
        if (chance is not { } knownChance) return;
        stars.Count = knownChance.StarTier;
        percentText.Text = Percents.Format(MathF.Round(knownChance.Chance, 2));
    }
}

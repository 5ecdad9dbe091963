using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>How likely something with so many stars is in a crystal.</summary>
public sealed class LootChanceComp : Component
{
    [Authored] public StarRow stars = null!;
    [Authored] public Label percentChange = null!;

    /// <param name="chance">Null: there is none to be told.</param>
    public void Configure(LootChance? chance)
    {
        Object.SetActive(chance != null);
        if (chance is not { } shown) return;
        stars.Count = shown.StarTier;
        percentChange.Text = Percents.Of(MathF.Round(shown.Chance, 2));
    }
}

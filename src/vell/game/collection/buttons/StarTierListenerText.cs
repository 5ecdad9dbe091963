using System.Globalization;

namespace Vell.Game.Collection;

/// <summary>Shows the tier as a number.</summary>
public sealed class StarTierListenerText : StarTierListener
{
    [Authored] public Label Text = null!;

    public override void ShowTier(int tier) => Text.Text = tier.ToString(CultureInfo.InvariantCulture);
}

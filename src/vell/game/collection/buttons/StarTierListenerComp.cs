using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Shows one star for each tier.</summary>
public sealed class StarTierListenerComp : StarTierListener
{
    [Authored] public StarRow Stars = null!;

    public override void ShowTier(int tier) => Stars.Count = tier;
}

using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Navigation in scenes without tabs.</summary>
public sealed class PanelNavigationControllerBasic : DepthNavigation
{
    /// <summary>Always false: the tutorial doesn't point at back buttons in these scenes.</summary>
    readonly DiscernibleStruct<bool> highlight = new(false);

    public override IDiscernibleValue<bool> GetHighlight() => highlight;
}

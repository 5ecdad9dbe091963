using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Navigation in scenes without tabs.</summary>
public sealed class PanelNavigationControllerBasic : DepthNavigation
{
    readonly DiscernibleStruct<bool> highlight = new(false);

    public override IDiscernibleValue<bool> GetHighlight() => highlight;
}

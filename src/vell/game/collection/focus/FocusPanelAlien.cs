/*
 * Supplies the name and stat texts for aliens, while the base class places, fills, rebuilds and
 * pools the panel.
 */
using System.Globalization;
using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

public sealed class FocusPanelAlien : FocusPanel<SelectableAlienWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelAlien";

    protected override string NameOf(SelectableAlienWrapper element) => element.LocalizedTitle;
    /// <summary>
    /// Rebuild writes text i into statTexts[i], so more stats than labels would throw.
    /// </summary>
    protected override List<string> StatsOf(SelectableAlienWrapper element) =>
        element.Stats.ConvertAll(static stat => stat.ToString(CultureInfo.CurrentCulture));

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelAlien>(instantiator, pool, poolRoot, Template);
}

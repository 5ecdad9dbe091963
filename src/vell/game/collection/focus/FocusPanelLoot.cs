using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

public sealed class FocusPanelLoot : FocusPanel<SelectableLootWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelLoot";

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelLoot>(instantiator, pool, poolRoot, Template);
}

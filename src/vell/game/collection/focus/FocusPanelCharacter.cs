using Kestra.Vantrel.Util;

namespace Vell.Game.Collection;

public sealed class FocusPanelCharacter : FocusPanel<SelectableCharacterWrapper>
{
    internal const string Template = "Prefabs/UI/FocusPanelCharacter";

    protected override List<string> StatsOf(SelectableCharacterWrapper element) => element.BonusTexts;

    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot)
        : Factory<FocusPanelCharacter>(instantiator, pool, poolRoot, Template);
}

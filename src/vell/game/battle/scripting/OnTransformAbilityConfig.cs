using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>Changes what aliens do when they enter: nothing at all, or something that lasts.</summary>
public sealed class OnTransformAbilityConfig : VantrelInitializableBehaviour
{
    public enum OnTransformAbilityConfigMode
    {
        DISABLE = 0,
        INFINITE_DURATION = 1,
    }

    [Inject] readonly AlienSelectionPanel.Pool _alienSelectionPool = null!;
    [Inject] readonly VellAbilityManager _abilityManager = null!;
    readonly List<Lens> lenses = [];

    [Authored] public OnTransformAbilityConfigMode _mode;

    protected override void Initialized()
    {
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    protected override void InitializedThenEnabled()
    {
        lenses.FlushLenses();
        if (_mode == OnTransformAbilityConfigMode.INFINITE_DURATION)
        {
            lenses.Add(_abilityManager.RequestOnTransformAbilityDurationOverride());
            return;
        }
        lenses.Add(_abilityManager.RequestOnTransformAbilityDisable());
        // Nobody shall choose by a battle cry that won't come.
        lenses.Add(_alienSelectionPool.RequestHideBattleCryLens());
    }

    protected override void Deactivated() => lenses.FlushLenses();
}

using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>Changes what aliens do when they enter: nothing at all, or something that lasts.</summary>
public sealed class OnTransformAbilityConfig : LensConfig
{
    public enum OnTransformAbilityConfigMode
    {
        DISABLE = 0,
        INFINITE_DURATION = 1,
    }

    [Inject] readonly AlienSelectionPanel.Pool _alienSelectionPool = null!;
    [Inject] readonly VellAbilityManager _abilityManager = null!;

    [Authored] public OnTransformAbilityConfigMode _mode;

    // Nobody shall choose by a battle cry that won't come.
    protected override Lens Request() => _mode == OnTransformAbilityConfigMode.INFINITE_DURATION
        ? _abilityManager.RequestOnTransformAbilityDurationOverride()
        : new List<Lens> { _abilityManager.RequestOnTransformAbilityDisable(), _alienSelectionPool.RequestHideBattleCryLens() }.JoinLenses();
}

using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Game.Battle;

/// <summary>
/// While it is enabled, aliens don't use the abilities with which they normally enter, or buffs don't expire, depending on the mode.
/// </summary>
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

    // Also hides these abilities ("battle cries") in the alien selection, so that nobody chooses an alien for an ability that won't come.
    protected override Lens Request() => _mode == OnTransformAbilityConfigMode.INFINITE_DURATION
        ? _abilityManager.RequestOnTransformAbilityDurationOverride()
        : new List<Lens> { _abilityManager.RequestOnTransformAbilityDisable(), _alienSelectionPool.RequestHideBattleCryLens() }.JoinLenses();
}

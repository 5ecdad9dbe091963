using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Responds to every tap on the door of one ability, even if the ability isn't charged and nothing else happens.</summary>
public sealed class OnBattleHUDAbilityButtonDispatcher : ButtonDispatcher
{
    [Inject] readonly VellAbilityManager _abilityManager = null!;

    [Authored] public int abilityIndex;

    protected override Button? FindButton() => _abilityManager.AbilityUIs.Find(door => door.abilityIndex == abilityIndex)?.ActivationButton;
}

using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Responds to every tap on the door for swapping aliens, even if it isn't charged and nothing else happens.</summary>
public sealed class OnBattleHUDAlienSwapDispatcher : ButtonDispatcher
{
    [Inject] readonly VellAbilityManager _abilityManager = null!;

    protected override Button? FindButton() => _abilityManager.SwapUI?.ActivationButton;
}

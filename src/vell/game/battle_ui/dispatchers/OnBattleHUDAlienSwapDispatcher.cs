using Vell.Game.Battle;

namespace Vell.Game.BattleUi;

/// <summary>Responds to every tap on the door for changing aliens, also when the prism isn't full and nothing comes of it.</summary>
public sealed class OnBattleHUDAlienSwapDispatcher : ButtonDispatcher
{
    [Inject] readonly VellAbilityManager _abilityManager = null!;

    protected override Button? FindButton() => _abilityManager.SwapUI?.ActivationButton;
}

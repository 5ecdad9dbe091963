namespace Vell.Game.Battle;

/// <summary>Changes the player's alien without waiting for the present one.</summary>
public sealed class OnActionSwapAlien : Component, IActionResponder
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    [Authored] public int alienIndex;

    public void DispatchEvent(IVantrelWrapper? provider)
    {
        vellAbilityManager.SetupAbilitiesForSide(Side.Left, alienIndex);
        StartRoutine(characterBattleManager.ChangeActiveForSide(Side.Left, alienIndex, queued: false));
    }
}

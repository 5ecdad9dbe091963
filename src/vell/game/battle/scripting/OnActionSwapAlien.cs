using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Swaps the player's alien without waiting for the current one. Does nothing if the new alien is already active or isn't in the team.
/// </summary>
public sealed class OnActionSwapAlien : Component, IActionResponder
{
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;

    [Inject] readonly IEncounterInstance encounter = null!;

    [Authored] public int alienIndex;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        if (alienIndex >= encounter.LeftTeam.Aliens.Count || alienIndex == characterBattleManager.LeftIndex) return;
        vellAbilityManager.SetupAbilitiesForSide(Side.Left, alienIndex);
        StartRoutine(characterBattleManager.ChangeActiveForSide(Side.Left, alienIndex, queued: false));
    }
}

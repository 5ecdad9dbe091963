namespace Vell.Game.Battle;

/// <summary>A team as the rest of the battle sees it.</summary>
public sealed class VellTeamFacade : Component
{
    [Inject] public IVellCombatTeam CombatTeam { get; private set; } = null!;
    [Inject] public IVellCharacterControllerTargeter CharacterSystemTargetter { get; private set; } = null!;
}

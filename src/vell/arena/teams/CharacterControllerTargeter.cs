namespace Vell.Arena;

/// <summary>Tells a team who is on whose side.</summary>
public interface ICharacterControllerTargeter
{
    TeamFacade FriendlyTeamFacade { get; }

    /// <summary>The leader of the other team.</summary>
    CombatCharacterInstance? Target { get; }
    TeamFacade TargetTeamFacade { get; }
    void ConfigureTargets(TeamFacade friendlyTeam, TeamFacade enemyTeam);
}

public sealed class CharacterControllerTargeter : ICharacterControllerTargeter
{
    public TeamFacade FriendlyTeamFacade { get; private set; } = null!;
    public TeamFacade TargetTeamFacade { get; private set; } = null!;
    public CombatCharacterInstance? Target => TargetTeamFacade.CombatTeam.CurrentCombatCharacter;

    public void ConfigureTargets(TeamFacade friendlyTeam, TeamFacade enemyTeam) =>
        (FriendlyTeamFacade, TargetTeamFacade) = (friendlyTeam, enemyTeam);
}

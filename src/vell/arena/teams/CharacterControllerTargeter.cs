using Kestra.Vantrel.Util.Promise;

namespace Vell.Arena;

/// <summary>Tells the parts of a team which team is their own and which is the opponent's.</summary>
public interface ICharacterControllerTargeter
{
    TeamFacade FriendlyTeamFacade { get; }

    /// <summary>The hero of the other team.</summary>
    CombatCharacterInstance? Target { get; }
    TeamFacade TargetTeamFacade { get; }

    /// <summary>Resolves when both teams have an alien in the ring. Logic that begins earlier finds no opponent.</summary>
    IPromise WhenBothAliensEntered { get; }
    void ConfigureTargets(TeamFacade friendlyTeam, TeamFacade enemyTeam);
}

public sealed class CharacterControllerTargeter : ICharacterControllerTargeter
{
    readonly Deferred whenBothAliensEntered = new();

    public TeamFacade FriendlyTeamFacade { get; private set; } = null!;
    public TeamFacade TargetTeamFacade { get; private set; } = null!;
    public CombatCharacterInstance? Target => TargetTeamFacade.CombatTeam.CurrentCombatCharacter;

    public IPromise WhenBothAliensEntered => whenBothAliensEntered;

    public void ConfigureTargets(TeamFacade friendlyTeam, TeamFacade enemyTeam)
    {
        (FriendlyTeamFacade, TargetTeamFacade) = (friendlyTeam, enemyTeam);
        friendlyTeam.CombatTeam.CurrentCombatTorkInstance.OnValueChanged += ResolveWhenBothAliensEntered;
        enemyTeam.CombatTeam.CurrentCombatTorkInstance.OnValueChanged += ResolveWhenBothAliensEntered;
    }

    void ResolveWhenBothAliensEntered()
    {
        if (whenBothAliensEntered.IsPending() && IsInRing(FriendlyTeamFacade) && IsInRing(TargetTeamFacade)) whenBothAliensEntered.Resolve();
    }

    static bool IsInRing(TeamFacade team) => team.CombatTeam.CurrentCombatTorkInstance.Current != null;
}

using Vell.Arena;

namespace Vell.Game.Battle;

/// <summary>Gives a team access to its own side and to its opponents.</summary>
public interface IVellCharacterControllerTargeter
{
    VellTeamFacade FriendlyTeamFacade { get; }

    /// <summary>Always null: only the arena creates such instances.</summary>
    CombatCharacterInstance? Target { get; }
    VellTeamFacade TargetTeamFacade { get; }
    void ConfigureTargets(VellTeamFacade friendly, VellTeamFacade enemy);
}

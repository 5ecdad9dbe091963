using Vell.Arena;

namespace Vell.Game.Battle;

/// <summary>Knows a team's own side and its opponents.</summary>
public interface IVellCharacterControllerTargeter
{
    VellTeamFacade FriendlyTeamFacade { get; }
    CombatCharacterInstance? Target { get; }
    VellTeamFacade TargetTeamFacade { get; }
    void ConfigureTargets(VellTeamFacade friendly, VellTeamFacade enemy);
}

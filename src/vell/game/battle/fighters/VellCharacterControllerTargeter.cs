/*
 * Holds both teams of a controller and looks up the enemy's current character afresh on each read,
 * so TargetTeamFacade must be set before Target is read.
 */
using Vell.Arena;

namespace Vell.Game.Battle;

public sealed class VellCharacterControllerTargeter : VantrelInitializableBehaviour, IVellCharacterControllerTargeter
{
    public VellTeamFacade FriendlyTeamFacade { get; set; } = null!;
    public VellTeamFacade TargetTeamFacade { get; set; } = null!;
    public CombatCharacterInstance? Target => TargetTeamFacade.CombatTeam.DiscernibleCurrentCombatCharacterInstance.Current;

    public void ConfigureTargets(VellTeamFacade friendly, VellTeamFacade enemy) => (FriendlyTeamFacade, TargetTeamFacade) = (friendly, enemy);
}

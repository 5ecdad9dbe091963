namespace Vell.Game.BattleUi;

/// <summary>What other code can reach of a battlefield that has its own camera frame.</summary>
public sealed class CombatEnvironmentFacade : Component
{
    public ICombatEnvironmentCameraController? CombatEnvironmentCameraController { get; set; }
    public IMatchEnvironment? MatchEnvironment { get; set; }
}

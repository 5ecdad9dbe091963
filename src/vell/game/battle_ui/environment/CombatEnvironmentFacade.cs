namespace Vell.Game.BattleUi;

/// <summary>The public part of a battlefield that has its own camera frame.</summary>
public sealed class CombatEnvironmentFacade : Component
{
    public ICombatEnvironmentCameraController? CombatEnvironmentCameraController { get; set; }
    public IMatchEnvironment? MatchEnvironment { get; set; }
}

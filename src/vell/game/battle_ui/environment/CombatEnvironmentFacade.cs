namespace Vell.Game.BattleUi;

/// <summary>What others may ask of a battlefield with a camera frame of its own.</summary>
public sealed class CombatEnvironmentFacade : Component
{
    public ICombatEnvironmentCameraController? CombatEnvironmentCameraController { get; set; }
    public IMatchEnvironment? MatchEnvironment { get; set; }
}

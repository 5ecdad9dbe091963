namespace Vell.Game.Battle;

/// <summary>The targets that the cameras of the intro and the outro keep in view: first the player's side, then the enemy's.</summary>
public sealed class VellCameraTargetGroup : Component
{
    [Authored] public CameraTargetGroup TargetGroup { get; set; } = null!;
}

namespace Vell.Game.Battle;

/// <summary>What the intro's camera keeps in view: first the player's side, then the enemy's.</summary>
public sealed class VellCameraTargetGroup : Component
{
    [Authored] public CameraTargetGroup TargetGroup { get; set; } = null!;
}

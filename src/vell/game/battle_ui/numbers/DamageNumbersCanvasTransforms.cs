namespace Vell.Game.BattleUi;

/// <summary>The places beside one side's bars where popups may be attached.</summary>
public sealed class DamageNumbersCanvasTransforms : Component
{
    [Authored] public Transform BurstAnchor = null!, StaminaAnchor = null!, StabilityAnchor = null!;
}

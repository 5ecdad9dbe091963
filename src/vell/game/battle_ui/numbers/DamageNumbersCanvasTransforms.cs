namespace Vell.Game.BattleUi;

/// <summary>The places beside one team's bars (health, stamina and stability) where popups may be attached.</summary>
public sealed class DamageNumbersCanvasTransforms : Component
{
    [Authored] public Transform BurstAnchor = null!, StaminaAnchor = null!, StabilityAnchor = null!;
}

namespace Vell.Game.BattleUi;

/// <summary>The icons for the types of attack sequences.</summary>
public sealed class CombatColourIconMapper : Component
{
    [Authored] public Sprite? BurstAttackIcon, StabilityAttackIcon, StaminaDefendIcon;
    [Authored] public Sprite? TorkAttackSpecialIcon, TorkDefenceSpecialIcon, TorkStaminaSpecialIcon, TorkBalancedSpecialIcon;

    public Sprite? GetIconForDamageType(TorkSequenceType type) => type switch
    {
        TorkSequenceType.BaseBurst => BurstAttackIcon,
        TorkSequenceType.BaseStability => StabilityAttackIcon,
        TorkSequenceType.TorkAttack => TorkAttackSpecialIcon,
        TorkSequenceType.TorkDefence => TorkDefenceSpecialIcon,
        TorkSequenceType.TorkStamina => TorkStaminaSpecialIcon,
        TorkSequenceType.TorkBalanced => TorkBalancedSpecialIcon,
        _ => StaminaDefendIcon,
    };
}

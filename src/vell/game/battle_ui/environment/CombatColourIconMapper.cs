namespace Vell.Game.BattleUi;

/// <summary>Provides an icon for each type of attack. The icons are set by the scene, unlike those of <see cref="Menu.DamageTileMap"/>.</summary>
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

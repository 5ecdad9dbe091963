namespace Vell.Game.Battle;

/// <summary>The roles that a fighter's animations play.</summary>
public enum CharacterAnimationCategory
{
    AttackMelee = 0,
    AttackProjectile = 1,
    IdleNormal = 2,
    IdleWin = 3,
    IdleLose = 4,
    RushForward = 5,
    RushBackward = 6,
    BuffSpell = 7,
    DebuffSpell = 8,
    Win = 9,
    Lose = 10,
    Intro = 11,

    /// <summary>Precedes <see cref="AttackMelee"/>. No alien has such an animation, so nothing is played.</summary>
    InPoseMelee = 12,

    /// <summary>The rest of the attack, after the blow has landed.</summary>
    OutPoseMelee = 13,
    Hit = 14,
}

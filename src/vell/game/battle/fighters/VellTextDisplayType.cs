namespace Vell.Game.Battle;

/// <summary>The kinds of popups over a fighter.</summary>
public enum VellTextDisplayType
{
    DamageSelf,
    DamageOther,
    HealSelf,
    HealOther,
    BuffSelf,
    DebuffSelf,
}

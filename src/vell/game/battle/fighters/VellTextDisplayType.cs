namespace Vell.Game.Battle;

/// <summary>What a popup over a fighter tells.</summary>
public enum VellTextDisplayType
{
    DamageSelf,
    DamageOther,
    HealSelf,
    HealOther,
    BuffSelf,
    DebuffSelf,
}

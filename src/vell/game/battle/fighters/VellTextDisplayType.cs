namespace Vell.Game.Battle;

/// <summary>
/// The kinds of popups over a fighter. Whether a kind ends in Self or Other makes no difference. The order matters: by default, everything after
/// the damage has the colours of healing.
/// </summary>
public enum VellTextDisplayType
{
    DamageSelf,
    DamageOther,
    HealSelf,
    HealOther,
    BuffSelf,
    DebuffSelf,
}

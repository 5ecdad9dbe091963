namespace Vell.Game.Model;

/// <summary>Kinds of attack sequences.</summary>
public enum TorkSequenceType
{
    BaseBurst,
    BaseStamina,
    BaseStability,
    TorkAttack,
    TorkDefence,
    TorkStamina,
    TorkBalanced,
    DrainStamina,
    None,
}

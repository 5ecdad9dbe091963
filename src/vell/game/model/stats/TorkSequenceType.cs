namespace Vell.Game.Model;

/// <summary>The types of attacks in the arena. Those without a description have no effect of their own on the target.</summary>
public enum TorkSequenceType
{
    /// <summary>Lowers the health of the target.</summary>
    BaseBurst,

    /// <summary>Takes stamina from the target.</summary>
    BaseStamina,
    BaseStability,
    TorkAttack,
    TorkDefence,
    TorkStamina,

    /// <summary>Pushes the target towards the edge of the ring.</summary>
    TorkBalanced,

    /// <summary>Not used. The attack that takes stamina is <see cref="BaseStamina"/>.</summary>
    DrainStamina,
    None,
}

namespace Vell.Game.Battle;

/// <summary>Everything that moves on the battle line.</summary>
public interface IBattleObject
{
    /// <summary>Where it stood in the world when the current fixed step began.</summary>
    Vector3 LastPosition { get; }
    Vector3 CurrPosition { get; }
    Side Side { get; set; }

    /// <summary>Does to what it met whatever it is there for.</summary>
    void DoPayLoad(IBattleObject other);

    /// <summary>Moves on by one fixed step.</summary>
    void DoMovement();
}

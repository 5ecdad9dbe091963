namespace Vell.Game.Battle;

/// <summary>Anything that moves on the battle line.</summary>
public interface IBattleObject
{
    /// <summary>The position in the world at the beginning of the current fixed step.</summary>
    Vector3 LastPosition { get; }
    Vector3 CurrPosition { get; }
    Side Side { get; set; }

    /// <summary>Applies its effect, such as the damage of a shot, to what it has hit.</summary>
    void DoPayLoad(IBattleObject other);

    /// <summary>Moves on by one fixed step.</summary>
    void DoMovement();
}

namespace Vell.Game.Battle;

/// <summary>An effect that a hero's boost has in battle. The authored values are those of the highest level; lower levels weaken them.</summary>
public interface IBoostEffect
{
    /// <param name="power">Up to 1, for the highest level.</param>
    /// <param name="slotLevel">The level of the boost.</param>
    void ApplyPower(float power, int slotLevel);
}

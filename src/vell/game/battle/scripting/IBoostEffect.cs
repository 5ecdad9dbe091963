namespace Vell.Game.Battle;

/// <summary>Grows with the level of the hero's boost that brings it into a battle. Authored for the highest one.</summary>
public interface IBoostEffect
{
    /// <param name="power">Up to 1.</param>
    void ApplyPower(float power, int slotLevel);
}

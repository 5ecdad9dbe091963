/*
 * Heals the team of the authored type; each ApplyPower call overwrites the amount, so repeated
 * calls compound.
 */
namespace Vell.Game.Battle;

public sealed class OnActionHealAmount : TeamResponder, IBoostEffect
{
    [Authored] public int amount;

    public void ApplyPower(float power, int slotLevel) => amount = (int)MathF.Round(amount * power);

    protected override void ActOn(Side side) => combatSystem.RecoverHealth(side, amount);
}

/*
 * Damages the team of the authored type by an amount that ApplyPower overwrites, rounding halves
 * to even: 5 at power .5 becomes 2.
 */
namespace Vell.Game.Battle;

public sealed class OnActionTakeDamage : TeamResponder, IBoostEffect
{
    [Authored] public int amount;

    public void ApplyPower(float power, int slotLevel) => amount = (int)MathF.Round(amount * power);

    protected override void ActOn(Side side) => combatSystem.TakeDamage(side, amount, animate: false, isBlow: false);
}

/*
 * Keeps the amount's sign, so VellBuffEnergy adds points to the meters.
 */
namespace Vell.Game.Battle;

public sealed class VellBuffChargeEnergyOverTime : VellBuffEnergy
{
    protected override int Direction => 1;
}

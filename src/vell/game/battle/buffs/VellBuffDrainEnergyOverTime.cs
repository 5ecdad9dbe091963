/*
 * Negates the amount: 3 becomes a requested energy modification of -3.
 */
namespace Vell.Game.Battle;

public sealed class VellBuffDrainEnergyOverTime : VellBuffEnergy
{
    protected override int Direction => -1;
}

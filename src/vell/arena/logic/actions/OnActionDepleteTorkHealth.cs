/*
 * Takes the amount that TorkHealthResponder has computed out of the burst meter.
 */
namespace Vell.Arena;

public sealed class OnActionDepleteTorkHealth : TorkHealthResponder
{
    protected override void Change(Meter burst, int amount) => burst.RemoveValue(amount);
}

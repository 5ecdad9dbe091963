/*
 * Adds the amount that TorkHealthResponder has computed to the burst meter.
 */
namespace Vell.Arena;

public sealed class OnActionRestoreTorkHealth : TorkHealthResponder
{
    protected override void Change(Meter burst, int amount) => burst.AddValue(amount);
}

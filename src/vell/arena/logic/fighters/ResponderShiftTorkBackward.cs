/*
 * Passes a step of +1 to ShiftResponder, which moves each target and shows the knockback word.
 */
namespace Vell.Arena;

public sealed class ResponderShiftTorkBackward : ShiftResponder
{
    protected override int Steps => 1;
    protected override string TextId => "health_number_message_knockback";
    protected override TorkNumberDisplayType TextType => TorkNumberDisplayType.DamageOther;
}

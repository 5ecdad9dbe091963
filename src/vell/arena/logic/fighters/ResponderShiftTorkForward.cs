/*
 * Passes a step of -1 to ShiftResponder, the reverse of ResponderShiftTorkBackward, with the
 * advance word.
 */
namespace Vell.Arena;

public sealed class ResponderShiftTorkForward : ShiftResponder
{
    protected override int Steps => -1;
    protected override string TextId => "health_number_message_advance";
    protected override TorkNumberDisplayType TextType => TorkNumberDisplayType.HealSelf;
}

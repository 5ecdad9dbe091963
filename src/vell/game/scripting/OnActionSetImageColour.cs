/*
 * Overwrites the image's colour with the authored one on dispatch; the extras are ignored.
 */
namespace Vell.Game.Scripting;

public sealed class OnActionSetImageColour : Component, IActionResponder
{
    [Authored] internal Image Image = null!;
    [Authored] internal Color Color;

    public void DispatchEvent(IVantrelWrapper? extras) => Image.Color = Color;
}

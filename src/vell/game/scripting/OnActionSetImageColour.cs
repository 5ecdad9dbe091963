namespace Vell.Game.Scripting;

public sealed class OnActionSetImageColour : Component, IActionResponder
{
    [Authored] Image Image = null!;
    [Authored] Color Color;

    public void DispatchEvent(IVantrelWrapper? provider) => Image.Color = Color;
}

namespace Vell.Game.Scripting;

/// <summary>Gives a text the colours and outline of another style.</summary>
public sealed class OnActionSetMaterialRichText : Component, IActionResponder
{
    [Authored] internal Label TextMesh = null!;
    [Authored] internal TextStyle Material = null!;

    public void DispatchEvent(IVantrelWrapper? extras) => TextMesh.Look = Material;
}

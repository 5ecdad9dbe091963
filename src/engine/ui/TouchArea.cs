namespace Vell.Engine;

/// <summary>An invisible graphic that receives touches.</summary>
public sealed class TouchArea : Graphic
{
    protected internal override void DrawGraphic(GraphicContext context) { }
}

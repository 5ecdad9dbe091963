namespace Vell.Engine;

/// <summary>Takes touches and shows nothing.</summary>
public sealed class TouchArea : Graphic
{
    protected internal override void DrawGraphic(GraphicContext context) { }
}

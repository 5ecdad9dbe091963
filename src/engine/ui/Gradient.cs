/*
 * Draws a single quad whose upper and lower vertices carry different colours, so that
 * interpolation across the quad produces the gradient.
 */
namespace Vell.Engine;

/// <summary>A rectangle whose colour changes from top to bottom.</summary>
public sealed class Gradient : Graphic
{
    [Authored] public Color Top = Color.White, Bottom = Color.White;

    protected internal override void DrawGraphic(GraphicContext context)
    {
        var (rect, tint, plane) = (Rect.Rect, Color * context.Tint, Transform.LocalToWorld);
        // Both ends are multiplied by the tint before packing, so a fading group fades the whole
        // gradient evenly.
        uint top = DrawList.Pack(Top * tint), bottom = DrawList.Pack(Bottom * tint);
        context.List.AddQuad(PixelTexture.White, Material,
            Corner(rect.X, rect.Y, bottom), Corner(rect.X, rect.Top, top), Corner(rect.Right, rect.Top, top), Corner(rect.Right, rect.Y, bottom));

        // All corners sample the texture's centre, so only vertex colours vary.
        DrawVertex Corner(float x, float y, uint color) => new(Vector3.Transform(new(x, y, 0), plane), uv: new(.5f), color);
    }
}

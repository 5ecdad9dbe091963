namespace Vell.Game.Menu;

/// <summary>A band of light that crosses the main button every few seconds.</summary>
public sealed class Shine : Graphic
{
    const float Interval = 4, Crossing = .55f, Width = 90, Slant = 50, Strength = .38f;

    float start;

    protected override void Activated()
    {
        base.Activated();
        start = World.Time.UnscaledPhase(Interval);
    }

    protected override void DrawGraphic(GraphicContext context)
    {
        float progress = ((World.Time.UnscaledPhase(Interval) - start + 1) % 1 * Interval - Interval + Crossing) / Crossing;
        if (progress <= 0 || GetInParents<Selectable>() is { Interactable: false }) return;
        var rect = Rect.Rect;
        float x = rect.X - Width * 2 - Slant + progress * (rect.Width + Width * 3 + Slant * 2);
        Draw(context, rect, x, 0, Strength);
        Draw(context, rect, x + Width, Strength, 0);
    }

    /// <summary>Draws one half of the band, whose brightness changes from left to right.</summary>
    void Draw(GraphicContext context, Rect rect, float x, float left, float right)
    {
        var plane = Transform.LocalToWorld;
        var (from, to) = (DrawList.Pack(context.Tint.WithAlpha(context.Tint.A * left)), DrawList.Pack(context.Tint.WithAlpha(context.Tint.A * right)));
        context.List.AddQuad(PixelTexture.White, Material, At(x, rect.Y, from), At(x + Slant, rect.Top, from), At(x + Width + Slant, rect.Top, to),
            At(x + Width, rect.Y, to));

        DrawVertex At(float x, float y, uint color) =>
            new(Vector3.Transform(new Vector3(Math.Clamp(x, rect.X, rect.Right), y, 0), plane), new(.5f), color);
    }
}

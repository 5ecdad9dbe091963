namespace Vell.Game.Menu;

/// <summary>A band of light that crosses the main button every few seconds.</summary>
public sealed class Shine : Graphic
{
    const float IntervalSeconds = 4, CrossingSeconds = .55f, HalfWidth = 90, Slant = 50, MaxAlpha = .38f;

    /// <summary>The phase at the activation, from which the intervals are counted.</summary>
    float startPhase;

    protected override void Activated()
    {
        base.Activated();
        startPhase = World.Time.UnscaledPhase(IntervalSeconds);
    }

    protected override void DrawGraphic(GraphicContext context)
    {
        // The band only moves in the last part of each interval. Before that, the progress is negative.
        float progress = ((World.Time.UnscaledPhase(IntervalSeconds) - startPhase + 1) % 1 * IntervalSeconds - IntervalSeconds + CrossingSeconds) / CrossingSeconds;
        if (progress <= 0 || GetInParents<Selectable>() is { Interactable: false }) return;
        var rect = Rect.Rect;
        float x = rect.X - HalfWidth * 2 - Slant + progress * (rect.Width + HalfWidth * 3 + Slant * 2);
        DrawHalf(context, rect, x, 0, MaxAlpha);
        DrawHalf(context, rect, x + HalfWidth, MaxAlpha, 0);
    }

    /// <summary>Draws one half of the band, whose brightness changes from left to right.</summary>
    void DrawHalf(GraphicContext context, Rect rect, float x, float leftAlpha, float rightAlpha)
    {
        var plane = Transform.LocalToWorld;
        var (leftColor, rightColor) = (DrawList.Pack(context.Tint.WithAlpha(context.Tint.A * leftAlpha)), DrawList.Pack(context.Tint.WithAlpha(context.Tint.A * rightAlpha)));
        context.List.AddQuad(PixelTexture.White, Material, CreateVertex(x, rect.Y, leftColor), CreateVertex(x + Slant, rect.Top, leftColor), CreateVertex(x + HalfWidth + Slant, rect.Top, rightColor),
            CreateVertex(x + HalfWidth, rect.Y, rightColor));

        DrawVertex CreateVertex(float x, float y, uint color) =>
            new(Vector3.Transform(new Vector3(Math.Clamp(x, rect.X, rect.Right), y, 0), plane), new(.5f), color);
    }
}

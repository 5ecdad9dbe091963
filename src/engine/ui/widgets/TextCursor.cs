namespace Vell.Engine;

/// <summary>The blinking cursor of a text field, and the background of selected characters. Lies exactly on the label.</summary>
public sealed class TextCursor : Graphic
{
    const float Width = 5;

    /// <summary>The seconds for which the cursor is visible, and then hidden.</summary>
    const float BlinkTime = .55f;

    [Authored] public Color SelectionColor = Color.FromHex("#7C66E0");

    internal Label? Label;

    /// <summary>The ends of the selection in the label's text. If they are equal, the cursor is there.</summary>
    internal int From, To;

    /// <summary>The time at which the cursor was moved, from which on it blinks.</summary>
    internal float ShownSince;

    protected internal override void DrawGraphic(GraphicContext context)
    {
        if (!Label.IsAlive()) return;
        var (from, to) = (Label.Layout.CaretAt(From), Label.Layout.CaretAt(To));
        if (From != To)
        {
            Draw(context, from.Position, to.Position.X - from.Position.X, from.Height, SelectionColor);
            return;
        }
        if ((World.Time.UnscaledNow - ShownSince) % (BlinkTime * 2) < BlinkTime)
            Draw(context, from.Position - new Vector2(Width / 2, 0), Width, from.Height, Color);
    }

    void Draw(GraphicContext context, Vector2 position, float width, float height, Color color) =>
        context.List.AddRect(PixelTexture.White, Material, Transform.LocalToWorld, position, new(width, height), Vector2.Zero, Vector2.One,
            DrawList.Pack(color * context.Tint));
}

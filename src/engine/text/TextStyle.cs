namespace Vell.Engine;

/// <summary>A colour for each corner, interpolated in between.</summary>
public readonly record struct CornerColors(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public static CornerColors Vertical(Color top, Color bottom) => new(top, top, bottom, bottom);

    public static implicit operator CornerColors(Color color) => new(color, color, color, color);

    public static CornerColors operator *(in CornerColors colors, Color tint) =>
        new(colors.TopLeft * tint, colors.TopRight * tint, colors.BottomLeft * tint, colors.BottomRight * tint);

    /// <summary>Returns the colour at fractions from the upper left corner. Beyond the corners it is extrapolated.</summary>
    public Color At(float right, float down)
    {
        return Mix(Mix(TopLeft, TopRight, right), Mix(BottomLeft, BottomRight, right), down);

        static Color Mix(Color a, Color b, float amount) =>
            new(a.R + (b.R - a.R) * amount, a.G + (b.G - a.G) * amount, a.B + (b.B - a.B) * amount, a.A + (b.A - a.A) * amount);
    }
}

/// <summary>The look of a text. Lengths are in canvas units. Create variants with <c>style with { Size = 50 }</c>.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    /// <summary>Name of the font file, without extension.</summary>
    public string Font { get; init; } = Typography.TextFont;
    public float Size { get; init; } = 38;

    /// <summary>The gradient runs from the top of the capitals to the baseline, and across each line.</summary>
    public CornerColors Fill { get; init; } = Color.White;

    /// <summary>The colour of the outline and the shadow.</summary>
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>The width of the outline outside the letters. Null for one that suits the font and size.</summary>
    public float? Outline { get; init; }

    /// <summary>How far the shadow lies below the text. Null for a distance that suits the font and size.</summary>
    public float? Shadow { get; init; }
    public Material Material { get; init; } = Material.Default;

    /// <summary>Returns a style of heavy letters, with an outline and a shadow that suit the size.</summary>
    public static TextStyle Display(float size) => new() { Font = Typography.DisplayFont, Size = size };

    internal float OutlineWidth => Outline ?? (IsDisplay ? MathF.Max(Size * .085f, 4) : 0);
    internal float ShadowDrop => Shadow ?? (IsDisplay ? Size * (Size < 45 ? .05f : .07f) : 0);

    bool IsDisplay => Font == Typography.DisplayFont;
}

namespace Vell.Engine;

/// <summary>A colour for each corner, mixed in between.</summary>
public readonly record struct CornerColors(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public static CornerColors Vertical(Color top, Color bottom) => new(top, top, bottom, bottom);

    public static implicit operator CornerColors(Color color) => new(color, color, color, color);

    public static CornerColors operator *(in CornerColors colors, Color tint) =>
        new(colors.TopLeft * tint, colors.TopRight * tint, colors.BottomLeft * tint, colors.BottomRight * tint);

    /// <summary>The colour at fractions from the upper left corner; goes on in the same direction beyond the corners.</summary>
    public Color At(float right, float down)
    {
        return Mix(Mix(TopLeft, TopRight, right), Mix(BottomLeft, BottomRight, right), down);

        static Color Mix(Color a, Color b, float amount) =>
            new(a.R + (b.R - a.R) * amount, a.G + (b.G - a.G) * amount, a.B + (b.B - a.B) * amount, a.A + (b.A - a.A) * amount);
    }
}

/// <summary>How text looks. Lengths are in canvas units. Make variants with <c>style with { Size = 50 }</c>.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    /// <summary>Name of the font file, without extension.</summary>
    public string Font { get; init; } = Typography.TextFont;
    public float Size { get; init; } = 38;

    /// <summary>The gradient runs from the top of the capitals to the baseline, and across each line.</summary>
    public CornerColors Fill { get; init; } = Color.White;

    /// <summary>Of the outline and the shadow.</summary>
    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>Width of the outline outside the letters; null takes what suits face and size.</summary>
    public float? Outline { get; init; }

    /// <summary>How far below the text its shadow stands; null takes what suits face and size.</summary>
    public float? Shadow { get; init; }
    public Material Material { get; init; } = Material.Default;

    /// <summary>Heavy letters with the outline and the shadow that belong to their size.</summary>
    public static TextStyle Display(float size) => new() { Font = Typography.DisplayFont, Size = size };

    internal float OutlineWidth => Outline ?? (IsDisplay ? MathF.Max(Size * .085f, 4) : 0);
    internal float ShadowDrop => Shadow ?? (IsDisplay ? Size * (Size < 45 ? .05f : .07f) : 0);

    bool IsDisplay => Font == Typography.DisplayFont;
}

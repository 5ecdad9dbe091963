using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Vell.Art;

/// <summary>A vector drawing with the name by which the game loads its picture. Y coordinates count from the top.</summary>
sealed partial class Drawing(string name, string svg)
{
    public string Name { get; } = name;

    /// <summary>Relative to the units of the drawing. More than 1 for pictures that are shown larger than they are drawn.</summary>
    public float PixelsPerUnit { get; private init; } = 1;

    /// <summary>In pixels, like the height.</summary>
    public float Width { get; private init; }
    public float Height { get; private init; }

    /// <summary>The position of the picture's upper left corner within the drawing.</summary>
    public SKPoint Offset { get; private init; }

    /// <summary>As fractions of the size, from the lower left corner.</summary>
    public SKPoint Pivot { get; init; } = new(.5f, .5f);

    /// <summary>Nine-slice insets: left, top, right, bottom.</summary>
    public float[] Insets { get; init; } = [0, 0, 0, 0];

    /// <summary>Parts of this picture that are sprites with their own names, but share its pixels.</summary>
    public IReadOnlyList<(string Name, SKRect Area)> Sections { get; init; } = [];

    /// <summary>Creates a picture of a whole drawing.</summary>
    public static Drawing Whole(string name, string svg, float[]? insets = null, SKPoint? pivot = null,
        IReadOnlyList<(string, SKRect)>? sections = null, float pixelsPerUnit = 1)
    {
        var size = SizeOf(svg);
        return new(name, svg)
        {
            PixelsPerUnit = pixelsPerUnit,
            Width = size.Width * pixelsPerUnit,
            Height = size.Height * pixelsPerUnit,
            Insets = insets ?? [0, 0, 0, 0],
            Pivot = pivot ?? new(.5f, .5f),
            Sections = sections ?? [],
        };
    }

    /// <summary>Creates a picture of the part of a drawing in <paramref name="area"/>. Its pivot is the centre of the whole drawing.</summary>
    public static Drawing Cut(string name, string svg, SKRect area)
    {
        var size = SizeOf(svg);
        return new(name, svg)
        {
            Width = area.Width,
            Height = area.Height,
            Offset = area.Location,
            Pivot = new((size.Width / 2 - area.Left) / area.Width, 1 - (size.Height / 2 - area.Top) / area.Height),
        };
    }

    /// <summary>Parses the drawing. The picture is valid until the result is disposed.</summary>
    public SKSvg Load()
    {
        var document = new SKSvg();
        return document.FromSvg(svg) != null ? document : throw new InvalidDataException($"can't read the drawing '{Name}'");
    }

    public static SKSize SizeOf(string svg)
    {
        var match = SizePattern().Match(svg);
        if (!match.Success) throw new InvalidDataException("<svg> must have a width and a height in pixels");
        return new(Numbers.Read(match.Groups[1].Value), Numbers.Read(match.Groups[2].Value));
    }

    [GeneratedRegex("""<svg(?=[^>]*\swidth="([\d.]+)(?:px)?")(?=[^>]*\sheight="([\d.]+)(?:px)?")""")]
    private static partial Regex SizePattern();
}

using HarfBuzzSharp;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>A character's glyph, in the font face that has it. The advance is a fraction of the text size.</summary>
public readonly record struct Glyph(FontFace Face, ushort Index, float Advance);

/// <summary>One font file. Characters that it lacks come from its fallback. All measures are fractions of the text size.</summary>
public sealed class FontFace
{
    /// <summary>The features that are turned off to measure the kerning of two characters, because they may replace them with other glyphs.</summary>
    static readonly Feature[] disabledFeatures = [.. new[] { "liga", "clig", "calt", "rlig", "ccmp", "locl" }.Select(name => new Feature(Tag.Parse(name), 0))];
    static int lastId;

    readonly Func<FontFace?>? fallback;
    readonly Font font;
    readonly HarfBuzzSharp.Buffer pair = new();
    readonly SKFont outlines;
    readonly float unitsPerEm;

    /// <summary>The glyphs of Latin, Greek and Cyrillic letters, by code point.</summary>
    readonly Glyph?[] commonGlyphs = new Glyph?[0x530];
    readonly Dictionary<int, Glyph> otherGlyphs = [];
    readonly Dictionary<long, float> kerning = [];

    public FontFace(string path, Func<FontFace?>? fallback = null)
    {
        this.fallback = fallback;
        Name = Path.GetFileNameWithoutExtension(path);
        var typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"Can't read the font '{path}'", path);
        // HarfBuzz itself can't open files on Windows if their path contains certain letters.
        var file = SKData.Create(path);
        using var blob = new Blob(file.Data, (int)file.Size, MemoryMode.ReadOnly, file.Dispose);
        using var face = new Face(blob, 0);
        unitsPerEm = face.UnitsPerEm;
        font = new(face);
        font.SetFunctionsOpenType();
        // Measures a large text, so that the fractions are exact.
        const float MeasuredSize = 1000;
        outlines = new(typeface) { Hinting = SKFontHinting.None, Subpixel = true, Size = MeasuredSize };
        var metrics = outlines.Metrics;
        Ascent = -metrics.Ascent / MeasuredSize;
        Descent = metrics.Descent / MeasuredSize;
        CapHeight = metrics.CapHeight / MeasuredSize;
    }

    public string Name { get; }

    /// <summary>The distance from the baseline up to the top of the line.</summary>
    public float Ascent { get; }

    /// <summary>The distance from the baseline down to the bottom of the line, as a positive number.</summary>
    public float Descent { get; }
    public float CapHeight { get; }
    public float LineHeight => Ascent + Descent;

    /// <summary>The number that identifies the face in the glyph atlas.</summary>
    internal ushort Id { get; } = (ushort)Interlocked.Increment(ref lastId);

    /// <summary>Returns the character's glyph, if necessary from a fallback. If none has it, returns the box for missing characters.</summary>
    public Glyph GlyphOf(int codePoint)
    {
        if ((uint)codePoint < (uint)commonGlyphs.Length) return commonGlyphs[codePoint] ??= LookUp(codePoint);
        if (!otherGlyphs.TryGetValue(codePoint, out var glyph)) otherGlyphs[codePoint] = glyph = LookUp(codePoint);
        return glyph;
    }

    /// <summary>Returns how much closer (negative) or farther apart two characters stand. Both must come from this face.</summary>
    public float Kerning(int first, int second)
    {
        long key = (long)first << 32 | (uint)second;
        if (!kerning.TryGetValue(key, out float value)) kerning[key] = value = MeasureKerning(first, second);
        return value;
    }

    /// <summary>
    /// Returns the glyph's outline, with y down. Capitals and digits are a whole number of pixels high, so that their upper edge is sharp.
    /// </summary>
    internal SKPath Outline(ushort glyph, float pixelSize)
    {
        outlines.Size = pixelSize;
        var path = outlines.GetGlyphPath(glyph) ?? new SKPath();
        float capitalHeight = CapHeight * pixelSize;
        // Leaves out tiny text, which rounding would distort too much.
        if (capitalHeight > 4) path.Transform(SKMatrix.CreateScale(1, MathF.Round(capitalHeight) / capitalHeight));
        return path;
    }

    Glyph LookUp(int codePoint) => Find(codePoint) ?? new(this, 0, Advance(0));

    Glyph? Find(int codePoint)
    {
        if (font.TryGetNominalGlyph((uint)codePoint, out uint glyph)) return new(this, (ushort)glyph, Advance(glyph));
        return fallback?.Invoke()?.Find(codePoint);
    }

    float Advance(uint glyph) => font.GetHorizontalGlyphAdvance(glyph) / unitsPerEm;

    float MeasureKerning(int first, int second)
    {
        pair.ClearContents();
        pair.ContentType = ContentType.Unicode;
        pair.Add(first, 0);
        pair.Add(second, 1);
        pair.GuessSegmentProperties();
        font.Shape(pair, disabledFeatures);
        var positions = pair.GetGlyphPositionSpan();
        return positions.Length == 2 ? positions[0].XAdvance / unitsPerEm - GlyphOf(first).Advance : 0;
    }
}

using System.Globalization;
using System.Text;

namespace Vell.Engine;

/// <summary>The mapping of the world to the screen's pixels: their number per world unit, and a point where four of them meet.</summary>
public readonly record struct PixelGrid(float Scale, Vector2 Origin = default);

/// <summary>
/// The layout of a text in a box, which also draws it. It is only computed again when something has changed, and nothing is allocated any
/// more once the longest text has been set.
/// </summary>
public sealed class TextLayout(Typography typography)
{
    /// <summary>The smallest scale to which <see cref="AutoSize"/> shrinks text, except for lines that can't be wrapped well.</summary>
    public const float SmallestScale = .7f;

    /// <summary>The least width of the last line, as a fraction of the column. A shorter one looks forgotten.</summary>
    const float ShortestLastLine = .25f;

    /// <summary>The smallest scale of a line that could only be wrapped within a word, or into lines that reach far out of the box.</summary>
    const float SmallestWordScale = .5f;

    /// <summary>
    /// How high two lines may be in proportion to a box for a single line. Such boxes are tight, so the lines may reach out of them a
    /// little.
    /// </summary>
    const float TallestInLine = 1.25f;

    /// <summary>How far text may exceed a width or height, so that a box of the preferred size holds its text in spite of rounding.</summary>
    const float WidthTolerance = .01f, HeightTolerance = .5f;

    readonly TextContent content = new();
    readonly MarkupReader reader = new(typography);
    readonly TextMesh mesh = new(typography.Atlas);
    readonly List<TextLine> lines = [];
    bool contentStale = true, linesStale = true, meshStale = true;

    /// <summary>The character that the ellipsis replaces; null if there is no ellipsis.</summary>
    (int Index, TextItem Item)? replaced;
    Matrix lastWorld;

    public string Text { get; set => Change(ref field, value ?? "", ref contentStale); } = "";
    public TextStyle Style { get; set => Change(ref field, value, ref contentStale); } = TextStyle.Default;

    /// <summary>Whether the text may contain markup tags. Turn this off for text that players have typed, which is shown as it is.</summary>
    public bool Markup { get; set => Change(ref field, value, ref contentStale); } = true;

    /// <summary>The language for converting the text to capitals; null leaves the text as it is.</summary>
    public CultureInfo? UpperCase { get; set => Change(ref field, value, ref contentStale); }

    /// <summary>In local coordinates, y up. Without a width, lines only end at line feeds.</summary>
    public Rect Box { get; set => Change(ref field, value, ref linesStale); }
    public TextAlign Align { get; set => Change(ref field, value, ref linesStale); } = TextAlign.Center;

    /// <summary>In the middle, the text is centred by the height of its capitals, where the eye expects the words of a button.</summary>
    public TextVerticalAlign VerticalAlign { get; set => Change(ref field, value, ref linesStale); } = TextVerticalAlign.Middle;
    public bool Wrap { get; set => Change(ref field, value, ref linesStale); }

    /// <summary>Whether text that is too long is shrunk, down to <see cref="SmallestScale"/>. What is still too long is wrapped.</summary>
    public bool AutoSize { get; set => Change(ref field, value, ref linesStale); } = true;
    public TextOverflow Overflow { get; set => Change(ref field, value, ref linesStale); }
    public float LineSpacing { get; set => Change(ref field, value, ref linesStale); } = 1;

    /// <summary>The colours to use instead of the style's; null for those of the style.</summary>
    public CornerColors? Fill { get; set => Change(ref field, value, ref meshStale); }

    /// <summary>How many characters show; the others keep their place.</summary>
    public int MaxVisibleCharacters { get; set => Change(ref field, value, ref meshStale); } = int.MaxValue;

    /// <summary>The number of characters without tags. Spaces, line feeds and inline sprites count.</summary>
    public int CharacterCount { get { ReadContent(); return content.Count; } }
    public IReadOnlyList<TextLine> Lines { get { Arrange(); return lines; } }

    /// <summary>The scale to which the text has been shrunk to fit.</summary>
    public float Scale { get { Arrange(); return field; } private set; } = 1;

    /// <summary>Returns the characters that a line shows, without its line feed.</summary>
    public string TextOf(TextLine line)
    {
        Arrange();
        var text = new StringBuilder();
        foreach (ref readonly var item in content.Items[line.First..line.End])
            if (item.Kind != TextItemKind.LineFeed) text.Append(new Rune(item.CodePoint));
        return text.ToString();
    }

    /// <summary>The width at which no line has to be wrapped or shrunk.</summary>
    public float PreferredWidth
    {
        get
        {
            ReadContent();
            float widest = 0;
            for (int first = 0; first < content.Count; first = NextLine(first, float.PositiveInfinity, out _))
                widest = MathF.Max(widest, WidthOf(first, NextLine(first, float.PositiveInfinity, out _)));
            return MathF.Ceiling(widest);
        }
    }

    /// <summary>Returns the height that the text needs at full size; if it wraps, in a column of this width.</summary>
    public float PreferredHeight(float width = float.PositiveInfinity)
    {
        ReadContent();
        return HeightOf(Wrap && width > 0 ? width : float.PositiveInfinity, out _);
    }

    /// <summary>Returns the caret before a character of <see cref="Text"/>. At the text's length, that is the one after its end.</summary>
    public TextCaret CaretAt(int index)
    {
        Arrange();
        var items = content.Items;
        foreach (var line in lines)
            for (int i = line.First; i < line.End; i++)
                if (items[i].Source >= index) return CaretOn(line, items[i].X);
        var last = lines[^1];
        return CaretOn(last, last.End > last.First ? items[last.End - 1].X + items[last.End - 1].Advance * Scale : last.Bounds.X);
    }

    /// <summary>Returns the index in <see cref="Text"/> that is nearest to a point, which is where a tap puts the caret.</summary>
    public int IndexAt(Vector2 point)
    {
        Arrange();
        var items = content.Items;
        int row = 0;
        while (row < lines.Count - 1 && point.Y < lines[row].Bounds.Y) row++;
        var line = lines[row];
        for (int i = line.First; i < line.End; i++)
            if (items[i].Kind == TextItemKind.LineFeed || point.X < items[i].X + items[i].Advance * Scale / 2) return items[i].Source;
        if (line.End >= content.Count) return Text.Length;
        return items[Math.Max(line.End - 1, 0)].Source;
    }

    /// <summary>
    /// Adds the text to a draw list. The tint affects everything, including outlines and sprites. While the world matrix stays the same,
    /// glyphs are rendered at their real size and aligned to whole pixels. While it changes, they follow it smoothly.
    /// </summary>
    public void Draw(DrawList list, in Matrix world, Color tint, PixelGrid grid)
    {
        Arrange();
        if (content.Count == 0 || tint.A <= 0) return;
        // At first, there are no glyphs of an earlier scale that could be kept, so the text counts as resting.
        bool isResting = lastWorld == world || mesh.PixelScale == 0;
        lastWorld = world;
        float exactScale = new Vector2(world.M21, world.M22).Length() * grid.Scale;
        if (!(exactScale > 0) || !float.IsFinite(exactScale)) return;
        float pixelScale = isResting ? exactScale : MovingScale(exactScale, grid.Scale);
        if (meshStale || mesh.IsStale(pixelScale)) mesh.Build(content, lines, this, pixelScale);
        meshStale = false;
        mesh.Draw(list, isResting ? SnapToPixels(world, grid) : world, tint);
    }

    /// <summary>Returns the pixel scale for text that grows or shrinks. It keeps its glyphs for as long as they look good.</summary>
    float MovingScale(float exactScale, float screenScale)
    {
        float stretch = exactScale / mesh.PixelScale;
        if (stretch is > .5f and < 1.3f) return mesh.PixelScale;
        // Rounds up to a power of two, so that growing text seldom needs new glyphs.
        return screenScale * MathF.Pow(2, MathF.Ceiling(MathF.Log2(exactScale / screenScale)));
    }

    /// <summary>Moves upright text so that the upper left corner of its box lies where four pixels meet.</summary>
    Matrix SnapToPixels(Matrix world, PixelGrid grid)
    {
        bool isUpright = MathF.Abs(world.M12) + MathF.Abs(world.M21) < 1e-5f && world.M11 > 0 && MathF.Abs(world.M11 - world.M22) < 1e-4f;
        if (!isUpright) return world;
        var corner = new Vector2(Box.X * world.M11 + world.M41, Box.Top * world.M22 + world.M42);
        var pixel = (corner - grid.Origin) * grid.Scale;
        world.M41 += (MathF.Round(pixel.X) - pixel.X) / grid.Scale;
        world.M42 += (MathF.Round(pixel.Y) - pixel.Y) / grid.Scale;
        return world;
    }

    static void Change<T>(ref T field, T value, ref bool isStale)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isStale = true;
    }

    /// <summary>Reads the text again if it has changed, and removes the ellipsis that an earlier layout has inserted.</summary>
    void ReadContent()
    {
        if (replaced is { } original)
        {
            content.Items[original.Index] = original.Item;
            linesStale = true;
        }
        replaced = null;
        if (!contentStale) return;
        reader.Read(content, Text, Style, Markup, UpperCase);
        contentStale = false;
        linesStale = true;
    }

    void Arrange()
    {
        if (!contentStale && !linesStale) return;
        ReadContent();
        linesStale = false;
        meshStale = true;
        float maxWidth = Box.Width > 0 ? Box.Width : float.PositiveInfinity;
        Scale = 1;
        bool wrap = Wrap;
        if (AutoSize && maxWidth < float.PositiveInfinity) Scale = Wrap ? ShrinkColumn(maxWidth) : ShrinkLine(maxWidth, out wrap);
        BreakLines(wrap ? GetBalancedWidth(maxWidth / Scale) : float.PositiveInfinity);
        if (Overflow == TextOverflow.Ellipsis) CutOff(maxWidth / Scale);
        Place();
    }

    /// <summary>Returns the scale at which a text of one line fits the box, and whether it has to be wrapped all the same.</summary>
    float ShrinkLine(float maxWidth, out bool wrap)
    {
        float scale = MathF.Min(1, (maxWidth + WidthTolerance) / MathF.Max(PreferredWidth, 1));
        wrap = scale < SmallestScale;
        if (!wrap) return scale;
        float height = HeightOf(maxWidth / SmallestScale, out bool breaksWord) * SmallestScale;
        bool fits = !breaksWord && (Box.Height <= 0 || height <= Box.Height * TallestInLine);
        if (fits || scale < SmallestWordScale) return SmallestScale;
        wrap = false;
        return scale;
    }

    /// <summary>
    /// Returns the largest scale at which the column fits the box and no word has to be broken; <see cref="SmallestScale"/> if there is none.
    /// </summary>
    float ShrinkColumn(float maxWidth)
    {
        if (Fits(1)) return 1;
        float fits = SmallestScale, tooLarge = 1;
        // Five halvings find the scale to within 1 %.
        for (int i = 0; i < 5; i++)
        {
            float middle = (fits + tooLarge) / 2;
            if (Fits(middle)) fits = middle; else tooLarge = middle;
        }
        return fits;

        bool Fits(float scale) =>
            HeightOf(maxWidth / scale, out bool breaksWord) * scale <= (Box.Height > 0 ? Box.Height + HeightTolerance : float.PositiveInfinity) && !breaksWord;
    }

    /// <summary>
    /// Narrows the column as long as that doesn't need another line. Centred lines then have about the same length; with other alignments,
    /// it only makes the last line longer if it is very short.
    /// </summary>
    float GetBalancedWidth(float maxWidth)
    {
        int count = CountLines(maxWidth, out float lastWidth);
        bool isCentred = Align == TextAlign.Center;
        if (count < 2 || Overflow == TextOverflow.Ellipsis || !isCentred && lastWidth >= maxWidth * ShortestLastLine) return maxWidth;
        float best = maxWidth;
        // Tries columns that are narrower by 4 % each time, down to half the width.
        for (float narrower = maxWidth * .96f; narrower > maxWidth / 2; narrower -= maxWidth * .04f)
        {
            if (CountLines(narrower, out lastWidth) != count) break;
            best = narrower;
            if (!isCentred && lastWidth >= maxWidth * ShortestLastLine) return best;
        }
        return isCentred ? best : maxWidth;
    }

    /// <summary>Returns the number of lines, or 0 if a word has to be broken.</summary>
    int CountLines(float maxWidth, out float lastWidth)
    {
        int count = 0;
        lastWidth = 0;
        for (int first = 0, end; first < content.Count; first = end, count++)
        {
            end = NextLine(first, maxWidth, out bool breaksWord);
            if (breaksWord) return 0;
            lastWidth = WidthOf(first, end);
        }
        return count;
    }

    /// <summary>Returns the index after the last character of the line that begins at <paramref name="first"/>.</summary>
    int NextLine(int first, float maxWidth, out bool breaksWord)
    {
        breaksWord = false;
        var items = content.Items;
        float x = 0;
        int breakAt = first;
        for (int i = first; i < items.Length; i++)
        {
            ref var item = ref items[i];
            if (item.Kind == TextItemKind.LineFeed) return i + 1;
            x += item.Advance;
            if (item.Kind != TextItemKind.Space && x > maxWidth + WidthTolerance && i > first)
            {
                breaksWord = breakAt == first;
                return breaksWord ? i : breakAt;
            }
            if (item.MayBreakAfter) breakAt = i + 1;
        }
        return items.Length;
    }

    float HeightOf(float maxWidth, out bool breaksWord)
    {
        float height = 0;
        int first = 0;
        breaksWord = false;
        do
        {
            int end = NextLine(first, maxWidth, out bool lineBreaksWord);
            breaksWord |= lineBreaksWord;
            height += LineHeight(first, end);
            first = end;
        }
        while (first < content.Count);
        return EndsWithLineFeed ? height + LineHeight(first, first) : height;
    }

    bool EndsWithLineFeed => content.Count > 0 && content.Items[^1].Kind == TextItemKind.LineFeed;

    void BreakLines(float maxWidth)
    {
        lines.Clear();
        int first = 0;
        do
        {
            int end = NextLine(first, maxWidth, out _);
            // The positions are set later.
            lines.Add(new(first, end, Baseline: 0, Bounds: default));
            first = end;
        }
        while (first < content.Count);
        if (EndsWithLineFeed) lines.Add(new(first, first, Baseline: 0, Bounds: default));
    }

    /// <summary>Removes the lines that don't fit, and ends the last one that does with an ellipsis.</summary>
    void CutOff(float maxWidth)
    {
        int fittingCount = FittingLines();
        bool isTooLong = WidthOf(lines[fittingCount - 1].First, lines[fittingCount - 1].End) > maxWidth + WidthTolerance;
        if (fittingCount == lines.Count && !isTooLong) return;
        lines.RemoveRange(fittingCount, lines.Count - fittingCount);
        var line = lines[^1];
        var items = content.Items;
        int cutIndex = Math.Min(line.End, items.Length - 1);
        var ellipsis = content.MakeCharacter('…', items[cutIndex].Format);
        while (cutIndex > line.First && (WidthOf(line.First, cutIndex) + ellipsis.Advance > maxWidth || !MayPrecedeEllipsis(items[cutIndex - 1]))) cutIndex--;
        ellipsis.Source = items[cutIndex].Source;
        replaced = (cutIndex, items[cutIndex]);
        items[cutIndex] = ellipsis;
        lines[^1] = line with { End = cutIndex + 1 };
    }

    static bool MayPrecedeEllipsis(in TextItem item) =>
        item.Kind is TextItemKind.Glyph or TextItemKind.Sprite && item.CodePoint is not (',' or '.' or ';' or ':');

    int FittingLines()
    {
        if (Box.Height <= 0) return lines.Count;
        float remaining = Box.Height / Scale + HeightTolerance;
        int count = 0;
        while (count < lines.Count && (remaining -= LineHeight(lines[count].First, lines[count].End)) >= 0) count++;
        return Math.Max(count, 1);
    }

    /// <summary>Returns the width of a line, without the spaces and the line feed at its end.</summary>
    float WidthOf(int first, int end)
    {
        var items = content.Items;
        while (end > first && items[end - 1].Kind is TextItemKind.Space or TextItemKind.LineFeed) end--;
        float width = 0;
        for (int i = first; i < end; i++) width += items[i].Advance;
        return width;
    }

    float LineHeight(int first, int end)
    {
        float height = Tallest(first, end).LineHeight;
        return height * LineSpacing;
    }

    /// <summary>Returns the measures of the line's largest font, whichever fallbacks its characters come from.</summary>
    (float Ascent, float CapHeight, float LineHeight) Tallest(int first, int end)
    {
        var formats = content.Formats;
        var items = content.Items;
        int tallest = first < items.Length ? items[first].Format : formats.Length - 1;
        for (int i = first; i < end; i++)
            if (formats[items[i].Format].Size > formats[tallest].Size) tallest = items[i].Format;
        ref readonly var format = ref formats[tallest];
        return (format.Face.Ascent * format.Size, format.Face.CapHeight * format.Size, format.Face.LineHeight * format.Size);
    }

    /// <summary>Sets the positions of lines and characters.</summary>
    void Place()
    {
        float baseline = FirstBaseline();
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            float height = LineHeight(line.First, line.End) * Scale;
            if (i > 0) baseline -= height;
            float width = WidthOf(line.First, line.End) * Scale;
            float x = Box.X + (Box.Width - width) * (Align switch { TextAlign.Left => 0, TextAlign.Center => .5f, _ => 1 });
            var (ascent, _, lineHeight) = Tallest(line.First, line.End);
            lines[i] = line with { Baseline = baseline, Bounds = new(x, baseline + (ascent - lineHeight) * Scale, width, lineHeight * Scale) };
            foreach (ref var item in content.Items[line.First..line.End])
            {
                item.X = x;
                x += item.Advance * Scale;
            }
        }
    }

    float FirstBaseline()
    {
        float below = 0;
        for (int i = 1; i < lines.Count; i++) below += LineHeight(lines[i].First, lines[i].End) * Scale;
        var first = Tallest(lines[0].First, lines[0].End);
        var last = Tallest(lines[^1].First, lines[^1].End);
        return VerticalAlign switch
        {
            TextVerticalAlign.Top => Box.Top - first.Ascent * Scale,
            TextVerticalAlign.Bottom => Box.Y + (last.LineHeight - last.Ascent) * Scale + below,
            _ => Box.Center.Y + (below - first.CapHeight * Scale) / 2,
        };
    }

    static TextCaret CaretOn(in TextLine line, float x) => new(new(x, line.Bounds.Y), line.Bounds.Height);
}

using System.Globalization;
using System.Text;

namespace Vell.Engine;

/// <summary>How the world lies on the screen's pixels: their number per world unit, and a point where four of them meet.</summary>
public readonly record struct PixelGrid(float Scale, Vector2 Origin = default);

/// <summary>
/// A text in a box. Set what it should look like and draw it; it is laid out again only when something changed, and nothing is
/// allocated once it has had its longest text.
/// </summary>
public sealed class TextLayout(Typography typography)
{
    /// <summary>How small <see cref="AutoSize"/> makes text.</summary>
    public const float SmallestScale = .7f;

    /// <summary>A last line that fills less of the column looks forgotten.</summary>
    const float ShortestLastLine = .25f;

    /// <summary>A line that can only be wrapped within a word, or into lines that reach far out of the box, gives way further.</summary>
    const float SmallestWordScale = .5f;

    /// <summary>Boxes of single lines are drawn tightly; two lines may reach out of them a little.</summary>
    const float TallestInLine = 1.25f;

    readonly TextContent content = new();
    readonly MarkupReader reader = new(typography);
    readonly TextMesh mesh = new(typography.Atlas);
    readonly List<TextLine> lines = [];
    bool contentStale = true, linesStale = true, meshStale = true;
    (int Index, TextItem Item)? hidden;
    Matrix lastWorld;

    public string Text { get; set => Change(ref field, value ?? "", ref contentStale); } = "";
    public TextStyle Style { get; set => Change(ref field, value, ref contentStale); } = TextStyle.Default;

    /// <summary>Off for what players typed: it is shown as it is.</summary>
    public bool Markup { get; set => Change(ref field, value, ref contentStale); } = true;

    /// <summary>The language whose capitals are shown; null leaves the text as it is.</summary>
    public CultureInfo? UpperCase { get; set => Change(ref field, value, ref contentStale); }

    /// <summary>Local coordinates, y up. Without a width, lines end only where the text says so.</summary>
    public Rect Box { get; set => Change(ref field, value, ref linesStale); }
    public TextAlign Align { get; set => Change(ref field, value, ref linesStale); } = TextAlign.Center;

    /// <summary>The middle is that of the capitals, so that a button's words stand where the eye expects them.</summary>
    public TextVerticalAlign VerticalAlign { get; set => Change(ref field, value, ref linesStale); } = TextVerticalAlign.Middle;
    public bool Wrap { get; set => Change(ref field, value, ref linesStale); }

    /// <summary>Shrinks text that is too long down to <see cref="SmallestScale"/>; what is still too long is wrapped.</summary>
    public bool AutoSize { get; set => Change(ref field, value, ref linesStale); } = true;
    public TextOverflow Overflow { get; set => Change(ref field, value, ref linesStale); }
    public float LineSpacing { get; set => Change(ref field, value, ref linesStale); } = 1;

    /// <summary>In place of the style's colours; null takes those.</summary>
    public CornerColors? Fill { get; set => Change(ref field, value, ref meshStale); }

    /// <summary>How many characters show; the others keep their place.</summary>
    public int MaxVisibleCharacters { get; set => Change(ref field, value, ref meshStale); } = int.MaxValue;

    /// <summary>Without tags; spaces, line feeds and inline pictures count.</summary>
    public int CharacterCount { get { ReadContent(); return content.Count; } }
    public IReadOnlyList<TextLine> Lines { get { Arrange(); return lines; } }

    /// <summary>How much the text was shrunk to fit.</summary>
    public float Scale { get { Arrange(); return field; } private set; } = 1;

    /// <summary>The characters that a line shows, without its line feed.</summary>
    public string TextOf(TextLine line)
    {
        Arrange();
        var text = new StringBuilder();
        foreach (ref readonly var item in content.Items[line.First..line.End])
            if (item.Kind != TextItemKind.LineFeed) text.Append(new Rune(item.CodePoint));
        return text.ToString();
    }

    /// <summary>The width that shows each line whole and at full size.</summary>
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

    /// <summary>The height that the text needs at full size, in a column of this width if it wraps.</summary>
    public float PreferredHeight(float width = float.PositiveInfinity)
    {
        ReadContent();
        return HeightOf(Wrap && width > 0 ? width : float.PositiveInfinity, out _);
    }

    /// <summary>Where a character of <see cref="Text"/> begins; at its length, where the text ends.</summary>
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

    /// <summary>The index in <see cref="Text"/> that is nearest to a point: where a tap puts the caret.</summary>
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
    /// Adds the text to what is drawn. The tint colours everything, outlines and pictures too. While the world matrix stays the same,
    /// letters are made at their real size and stand on whole pixels; while it changes, they follow it smoothly.
    /// </summary>
    public void Draw(DrawList list, in Matrix world, Color tint, PixelGrid grid)
    {
        Arrange();
        if (content.Count == 0 || tint.A <= 0) return;
        bool resting = lastWorld == world || mesh.PixelScale == 0;
        lastWorld = world;
        float sharpest = new Vector2(world.M21, world.M22).Length() * grid.Scale;
        if (!(sharpest > 0) || !float.IsFinite(sharpest)) return;
        float pixelScale = resting ? sharpest : MovingScale(sharpest, grid.Scale);
        if (meshStale || mesh.IsStale(pixelScale)) mesh.Build(content, lines, this, pixelScale);
        meshStale = false;
        mesh.Draw(list, resting ? SnapToPixels(world, grid) : world, tint);
    }

    /// <summary>Text that grows or shrinks keeps its letters as long as they look well.</summary>
    float MovingScale(float sharpest, float screenScale)
    {
        float stretch = sharpest / mesh.PixelScale;
        if (stretch is > .5f and < 1.3f) return mesh.PixelScale;
        return screenScale * MathF.Pow(2, MathF.Ceiling(MathF.Log2(sharpest / screenScale)));
    }

    Matrix SnapToPixels(Matrix world, PixelGrid grid)
    {
        bool upright = MathF.Abs(world.M12) + MathF.Abs(world.M21) < 1e-5f && world.M11 > 0 && MathF.Abs(world.M11 - world.M22) < 1e-4f;
        if (!upright) return world;
        var corner = new Vector2(Box.X * world.M11 + world.M41, Box.Top * world.M22 + world.M42);
        var pixel = (corner - grid.Origin) * grid.Scale;
        world.M41 += (MathF.Round(pixel.X) - pixel.X) / grid.Scale;
        world.M42 += (MathF.Round(pixel.Y) - pixel.Y) / grid.Scale;
        return world;
    }

    static void Change<T>(ref T field, T value, ref bool stale)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = true;
    }

    /// <summary>The whole text, without the dots that an earlier layout put in.</summary>
    void ReadContent()
    {
        if (hidden is { } cut)
        {
            content.Items[cut.Index] = cut.Item;
            linesStale = true;
        }
        hidden = null;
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
        float room = Box.Width > 0 ? Box.Width : float.PositiveInfinity;
        Scale = 1;
        bool wrap = Wrap;
        if (AutoSize && room < float.PositiveInfinity) Scale = Wrap ? ShrinkColumn(room) : ShrinkLine(room, out wrap);
        BreakLines(wrap ? GetBalancedWidth(room / Scale) : float.PositiveInfinity);
        if (Overflow == TextOverflow.Ellipsis) CutOff(room / Scale);
        Place();
    }

    float ShrinkLine(float room, out bool wrap)
    {
        // A hair of tolerance: a box of the preferred width must not shrink its text.
        float scale = MathF.Min(1, (room + .01f) / MathF.Max(PreferredWidth, 1));
        wrap = scale < SmallestScale;
        if (!wrap) return scale;
        float height = HeightOf(room / SmallestScale, out bool torn) * SmallestScale;
        bool fits = !torn && (Box.Height <= 0 || height <= Box.Height * TallestInLine);
        if (fits || scale < SmallestWordScale) return SmallestScale;
        wrap = false;
        return scale;
    }

    /// <summary>The largest scale at which the column fits the box and no word is torn.</summary>
    float ShrinkColumn(float room)
    {
        if (Fits(1)) return 1;
        float fits = SmallestScale, tooLarge = 1;
        for (int i = 0; i < 5; i++)
        {
            float middle = (fits + tooLarge) / 2;
            if (Fits(middle)) fits = middle; else tooLarge = middle;
        }
        return fits;

        bool Fits(float scale) =>
            HeightOf(room / scale, out bool torn) * scale <= (Box.Height > 0 ? Box.Height + .5f : float.PositiveInfinity) && !torn;
    }

    /// <summary>
    /// The column made narrower, as long as that takes no further line: centred lines become about alike, others only keep their last
    /// word company.
    /// </summary>
    float GetBalancedWidth(float room)
    {
        int count = CountLines(room, out float lastWidth);
        bool isCentred = Align == TextAlign.Center;
        if (count < 2 || Overflow == TextOverflow.Ellipsis || !isCentred && lastWidth >= room * ShortestLastLine) return room;
        float best = room;
        for (float narrower = room * .96f; narrower > room / 2; narrower -= room * .04f)
        {
            if (CountLines(narrower, out lastWidth) != count) break;
            best = narrower;
            if (!isCentred && lastWidth >= room * ShortestLastLine) return best;
        }
        return isCentred ? best : room;
    }

    /// <summary>0 if a word is torn.</summary>
    int CountLines(float room, out float lastWidth)
    {
        int count = 0;
        lastWidth = 0;
        for (int first = 0, end; first < content.Count; first = end, count++)
        {
            end = NextLine(first, room, out bool torn);
            if (torn) return 0;
            lastWidth = WidthOf(first, end);
        }
        return count;
    }

    /// <summary>Index after the last character of the line that begins at <paramref name="first"/>.</summary>
    int NextLine(int first, float room, out bool torn)
    {
        torn = false;
        var items = content.Items;
        float x = 0;
        int breakAt = first;
        for (int i = first; i < items.Length; i++)
        {
            ref var item = ref items[i];
            if (item.Kind == TextItemKind.LineFeed) return i + 1;
            x += item.Advance;
            if (item.Kind != TextItemKind.Space && x > room + .01f && i > first)
            {
                torn = breakAt == first;
                return torn ? i : breakAt;
            }
            if (item.MayBreakAfter) breakAt = i + 1;
        }
        return items.Length;
    }

    float HeightOf(float room, out bool torn)
    {
        float height = 0;
        int first = 0;
        torn = false;
        do
        {
            int end = NextLine(first, room, out bool tornHere);
            torn |= tornHere;
            height += LineHeight(first, end);
            first = end;
        }
        while (first < content.Count);
        return EndsWithLineFeed ? height + LineHeight(first, first) : height;
    }

    bool EndsWithLineFeed => content.Count > 0 && content.Items[^1].Kind == TextItemKind.LineFeed;

    void BreakLines(float room)
    {
        lines.Clear();
        int first = 0;
        do
        {
            int end = NextLine(first, room, out _);
            lines.Add(new(first, end, 0, default));
            first = end;
        }
        while (first < content.Count);
        if (EndsWithLineFeed) lines.Add(new(first, first, 0, default));
    }

    /// <summary>Drops the lines that have no room and ends the last one that has with dots.</summary>
    void CutOff(float room)
    {
        int fitting = FittingLines();
        bool tooLong = WidthOf(lines[fitting - 1].First, lines[fitting - 1].End) > room + .01f;
        if (fitting == lines.Count && !tooLong) return;
        lines.RemoveRange(fitting, lines.Count - fitting);
        var line = lines[^1];
        var items = content.Items;
        int cut = Math.Min(line.End, items.Length - 1);
        var dots = content.MakeCharacter('…', items[cut].Format);
        while (cut > line.First && (WidthOf(line.First, cut) + dots.Advance > room || !MayPrecedeDots(items[cut - 1]))) cut--;
        dots.Source = items[cut].Source;
        hidden = (cut, items[cut]);
        items[cut] = dots;
        lines[^1] = line with { End = cut + 1 };
    }

    static bool MayPrecedeDots(in TextItem item) =>
        item.Kind is TextItemKind.Glyph or TextItemKind.Sprite && item.CodePoint is not (',' or '.' or ';' or ':');

    int FittingLines()
    {
        if (Box.Height <= 0) return lines.Count;
        float left = Box.Height / Scale + .5f;
        int count = 0;
        while (count < lines.Count && (left -= LineHeight(lines[count].First, lines[count].End)) >= 0) count++;
        return Math.Max(count, 1);
    }

    /// <summary>Without the spaces and the line feed at its end.</summary>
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

    /// <summary>The line is as high as its largest face, whichever fallbacks its characters come from.</summary>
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
            var (ascent, _, full) = Tallest(line.First, line.End);
            lines[i] = line with { Baseline = baseline, Bounds = new(x, baseline + (ascent - full) * Scale, width, full * Scale) };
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

using System.Globalization;
using System.Text;

namespace Vell.Engine;

/// <summary>The format of a run of characters. Lengths are in canvas units, before the text is shrunk.</summary>
struct TextFormat
{
    public FontFace Face;
    public float Size;

    /// <summary>Null for the colours of the whole text.</summary>
    public Color? Fill;
    public Color OutlineColor;

    /// <summary>The width of the outline outside the letters.</summary>
    public float Outline;

    /// <summary>How far the shadow lies below the text.</summary>
    public float Shadow;
    public Material Material;
    public bool Struck;

    /// <summary>A fixed width for all characters, as a fraction of the size; 0 for their own widths.</summary>
    public float Spacing;
}

enum TextItemKind : byte { Glyph, Space, LineFeed, Sprite }

/// <summary>A character or an inline sprite.</summary>
struct TextItem
{
    public TextItemKind Kind;
    public bool MayBreakAfter;
    public int CodePoint;

    /// <summary>The index in the original text.</summary>
    public int Source;

    /// <summary>Index into <see cref="TextContent.Formats"/>.</summary>
    public int Format;
    public Glyph Glyph;
    public Sprite? Sprite;

    /// <summary>The width with kerning, before the text is shrunk.</summary>
    public float Advance;

    /// <summary>The left edge, set by the layout.</summary>
    public float X;
}

/// <summary>A text that has been parsed into characters and their formats. Doesn't depend on the available space.</summary>
sealed class TextContent
{
    /// <summary>The height of inline sprites and the gap on each side of them, as fractions of the text size.</summary>
    const float SpriteHeight = 1.45f, SpriteGap = .1f;

    /// <summary>A code point that no font has a glyph for.</summary>
    const int MissingCharacter = 0xFFFF;

    /// <summary>The code point that stands for an object in a text.</summary>
    const int ObjectReplacement = 0xFFFC;

    readonly List<TextFormat> formats = [];
    TextItem[] items = new TextItem[32];

    public int Count { get; private set; }
    public Span<TextItem> Items => items.AsSpan(0, Count);

    public ref readonly TextFormat Format(in TextItem item) => ref Formats[item.Format];
    public ReadOnlySpan<TextFormat> Formats => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(formats);

    public void Clear()
    {
        Array.Clear(items, 0, Count);
        Count = 0;
        formats.Clear();
    }

    /// <summary>Sets the format of everything that is added from now on.</summary>
    public void Add(in TextFormat format) => formats.Add(format);

    public void Add(Rune rune, int source)
    {
        if (rune.Value == '\t') rune = new(' ');
        if (rune.Value != '\n' && Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format) return;
        var item = MakeCharacter(rune.Value, formats.Count - 1);
        item.Source = source;
        // Lines may break after spaces, except for the three kinds of no-break spaces, and after hyphens and dashes that follow a letter.
        item.MayBreakAfter = item.Kind == TextItemKind.Space && rune.Value is not (0xA0 or 0x202F or 0x2007)
            || rune.Value is '-' or '–' or '—' && Count > 0 && Rune.IsLetter(new(items[Count - 1].CodePoint));
        Kern(item);
        Append(item);
    }

    /// <summary>Adds an inline sprite. A missing one is shown as the box for missing characters.</summary>
    public void Add(Sprite? sprite, int source)
    {
        if (sprite is null) { Add(new Rune(MissingCharacter), source); return; }
        float size = formats[^1].Size;
        float width = size * SpriteHeight * sprite.Size.X / sprite.Size.Y;
        Append(new()
        {
            Kind = TextItemKind.Sprite,
            CodePoint = ObjectReplacement,
            Sprite = sprite,
            Source = source,
            Format = formats.Count - 1,
            Advance = width + size * SpriteGap * 2,
        });
    }

    public TextItem MakeCharacter(int codePoint, int formatIndex)
    {
        var format = formats[formatIndex];
        var item = new TextItem { CodePoint = codePoint, Format = formatIndex };
        if (codePoint == '\n') { item.Kind = TextItemKind.LineFeed; return item; }
        item.Kind = Rune.IsWhiteSpace(new(codePoint)) ? TextItemKind.Space : TextItemKind.Glyph;
        item.Glyph = format.Face.GlyphOf(codePoint);
        item.Advance = (format.Spacing > 0 ? format.Spacing : item.Glyph.Advance) * format.Size;
        // Widens the space, because outlines on both sides would close the gap between two words.
        if (codePoint == ' ' && format.Spacing <= 0) item.Advance += format.Outline;
        return item;
    }

    /// <summary>Returns the sprite's rectangle, relative to the item's left edge and the baseline.</summary>
    public static Rect SpriteRect(in TextItem item, in TextFormat format)
    {
        float height = format.Size * SpriteHeight, middle = format.Face.CapHeight * format.Size / 2;
        return new(format.Size * SpriteGap, middle - height / 2, item.Advance - format.Size * SpriteGap * 2, height);
    }

    /// <summary>
    /// Applies kerning to the last item, but not across a space: beside a T or a Y, fonts reduce it so much that two words would become
    /// one.
    /// </summary>
    void Kern(in TextItem next)
    {
        if (Count == 0 || next.Glyph.Face is not { } face) return;
        ref var last = ref items[Count - 1];
        if (last.Kind == TextItemKind.Space || next.Kind == TextItemKind.Space) return;
        var format = formats[next.Format];
        if (last.Glyph.Face != face || formats[last.Format].Size != format.Size || format.Spacing > 0) return;
        last.Advance += face.Kerning(last.CodePoint, next.CodePoint) * format.Size;
    }

    void Append(in TextItem item)
    {
        if (Count == items.Length) Array.Resize(ref items, Count * 2);
        items[Count++] = item;
    }
}

using System.Globalization;
using System.Text;

namespace Vell.Engine;

/// <summary>
/// Takes a text apart. Known tags: color, s, b, size, mspace, font (with material), style, sprite. They may be nested and closed in any
/// order. What is not a well-formed known tag is text.
/// </summary>
sealed class MarkupReader(Typography typography)
{
    const int LongestTag = 200, DeepestStyle = 8;

    enum TagKind { None, Color, Strike, Bold, Size, Spacing, Font, Style }

    struct Tag
    {
        public TagKind Kind;
        public Color Color;
        public float Number;
        public FontFace? Face;
        public TextStyle? Look;
        public MarkupStyle? Style;
    }

    readonly List<Tag> open = [];
    TextContent content = null!;
    TextFormat plain;
    CultureInfo? upperCase;

    public void Read(TextContent target, string text, TextStyle style, bool markup, CultureInfo? upperCaseCulture)
    {
        content = target;
        upperCase = upperCaseCulture;
        plain = new() { Face = typography.Face(style.Font), Size = style.Size };
        ApplyStyle(ref plain, style);
        open.Clear();
        content.Clear();
        content.Add(plain);
        Read(text, markup ? 0 : -1, -1);
    }

    /// <summary>A negative depth reads no tags; a source of -1 counts the characters.</summary>
    void Read(ReadOnlySpan<char> text, int depth, int source)
    {
        for (int i = 0; i < text.Length;)
        {
            int at = source < 0 ? i : source;
            if (text[i] == '<' && depth >= 0 && ReadTag(text[i..], depth, at) is var length and > 0) { i += length; continue; }
            Rune.DecodeFromUtf16(text[i..], out var rune, out int used);
            content.Add(upperCase is null ? rune : Rune.ToUpper(rune, upperCase), at);
            i += used;
        }
    }

    /// <summary>The tag's length, or 0 when it is none.</summary>
    int ReadTag(ReadOnlySpan<char> text, int depth, int source)
    {
        int end = text[..Math.Min(text.Length, LongestTag)].IndexOf('>');
        if (end < 2) return 0;
        var inside = text[1..end];
        bool known = inside[0] == '/' ? Close(inside[1..], depth, source) : Open(inside, depth, source);
        return known ? end + 1 : 0;
    }

    bool Open(ReadOnlySpan<char> inside, int depth, int source)
    {
        var name = NameOf(inside);
        var value = Attribute(inside, name);
        if (Is(name, "sprite")) return AddSprite(Attribute(inside, "name"), source);
        var tag = new Tag { Kind = KindOf(name) };
        bool valid = tag.Kind switch
        {
            TagKind.Strike or TagKind.Bold => inside.Length == name.Length,
            TagKind.Color => TryColor(value, out tag.Color),
            TagKind.Size => TryLength(value, plain.Size, out tag.Number) && tag.Number > 0,
            TagKind.Spacing => TryLength(value, 1, out tag.Number),
            TagKind.Font => FindFont(value, Attribute(inside, "material"), ref tag),
            TagKind.Style => depth < DeepestStyle && Lookup(typography.Styles, value, out tag.Style),
            _ => false,
        };
        if (!valid) return false;
        open.Add(tag);
        if (tag.Style is not null) Read(tag.Style.Opening, depth + 1, source);
        else content.Add(CurrentFormat());
        return true;
    }

    bool Close(ReadOnlySpan<char> name, int depth, int source)
    {
        var kind = KindOf(name);
        if (kind == TagKind.None) return false;
        int last = open.Count - 1;
        while (last >= 0 && open[last].Kind != kind) last--;
        if (last < 0) return true;
        var closed = open[last];
        open.RemoveAt(last);
        if (closed.Style is not null) Read(closed.Style.Closing, depth + 1, source);
        content.Add(CurrentFormat());
        return true;
    }

    TextFormat CurrentFormat()
    {
        var format = plain;
        foreach (var tag in open) Apply(tag, ref format);
        return format;
    }

    static void Apply(in Tag tag, ref TextFormat format)
    {
        switch (tag.Kind)
        {
            case TagKind.Color: format.Fill = tag.Color; break;
            case TagKind.Strike:
                // Thick edges would blur what is crossed out.
                (format.Struck, format.Outline, format.Shadow) = (true, format.Outline / 3, 0);
                break;
            case TagKind.Spacing: format.Spacing = tag.Number; break;
            case TagKind.Size:
                format.Outline *= tag.Number / format.Size;
                format.Shadow *= tag.Number / format.Size;
                format.Size = tag.Number;
                break;
            case TagKind.Font:
                if (tag.Face is not null) format.Face = tag.Face;
                if (tag.Look is null) break;
                ApplyStyle(ref format, tag.Look);
                format.Fill = tag.Look.Fill.TopLeft;
                break;
        }
    }

    static void ApplyStyle(ref TextFormat format, TextStyle look)
    {
        format.OutlineColor = look.OutlineColor;
        format.Outline = look.OutlineWidth * format.Size / look.Size;
        format.Shadow = look.ShadowDrop * format.Size / look.Size;
        format.Material = look.Material;
    }

    bool AddSprite(ReadOnlySpan<char> name, int source)
    {
        if (name.IsEmpty) return false;
        content.Add(typography.FindSprite(name.ToString()), source);
        return true;
    }

    bool FindFont(ReadOnlySpan<char> name, ReadOnlySpan<char> look, ref Tag tag)
    {
        if (name.IsEmpty && look.IsEmpty) return false;
        tag.Face = typography.TryFace(name.ToString());
        Lookup(typography.Looks, look, out tag.Look);
        return true;
    }

    bool TryColor(ReadOnlySpan<char> value, out Color color)
    {
        if (Lookup(typography.Colors, value, out color)) return true;
        if (value is not ['#', ..] || value.Length is not (7 or 9)) return false;
        if (!uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, null, out _)) return false;
        color = Color.FromHex(value);
        return true;
    }

    /// <summary>A number, or one with "em" or "%" that counts as a share of <paramref name="whole"/>; "px" changes nothing.</summary>
    static bool TryLength(ReadOnlySpan<char> text, float whole, out float length)
    {
        float unit = text.EndsWith("em", StringComparison.OrdinalIgnoreCase) ? whole : text.EndsWith('%') ? whole / 100 : 1;
        if (!float.TryParse(text.TrimEnd("pxemPXEM%"), NumberStyles.Float, CultureInfo.InvariantCulture, out length)) return false;
        length *= unit;
        return length is >= 0 and < 2000;
    }

    static bool Lookup<T>(Dictionary<string, T> entries, ReadOnlySpan<char> name, out T? value) =>
        entries.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out value);

    static TagKind KindOf(ReadOnlySpan<char> name) =>
        Is(name, "color") ? TagKind.Color
        : Is(name, "s") ? TagKind.Strike
        : Is(name, "b") ? TagKind.Bold
        : Is(name, "size") ? TagKind.Size
        : Is(name, "mspace") ? TagKind.Spacing
        : Is(name, "font") ? TagKind.Font
        : Is(name, "style") ? TagKind.Style
        : TagKind.None;

    static bool Is(ReadOnlySpan<char> name, ReadOnlySpan<char> other) => name.Equals(other, StringComparison.OrdinalIgnoreCase);

    static ReadOnlySpan<char> NameOf(ReadOnlySpan<char> inside) => inside.IndexOfAny('=', ' ') is var end and >= 0 ? inside[..end] : inside;

    /// <summary>The value after <c>name=</c>, without its quotes; empty when there is none.</summary>
    static ReadOnlySpan<char> Attribute(ReadOnlySpan<char> inside, ReadOnlySpan<char> name)
    {
        while (!inside.IsEmpty)
        {
            int equals = inside.IndexOf('=');
            if (equals < 0) return default;
            var key = inside[..equals].Trim();
            bool found = Is(key[(key.LastIndexOf(' ') + 1)..], name);
            inside = inside[(equals + 1)..];
            bool quoted = inside is ['"' or '\'', ..];
            int end = quoted ? inside[1..].IndexOf(inside[0]) + 1 : inside.IndexOf(' ');
            if (quoted && end == 0) return default;
            if (end < 0) end = inside.Length;
            if (found) return quoted ? inside[1..end] : inside[..end];
            inside = inside[Math.Min(end + 1, inside.Length)..];
        }
        return default;
    }
}

using System.Globalization;
using System.Text;

namespace Vell.Engine;

/// <summary>
/// A parser for texts with markup. Known tags: color, s, b, size, mspace, font (with material), style, sprite. They may be nested and
/// closed in any order. Whatever isn't a well-formed known tag is shown as text.
/// </summary>
sealed class MarkupReader(Typography typography)
{
    /// <summary>The limit for styles within styles, which keeps a style that contains itself from being read forever.</summary>
    const int MaxStyleDepth = 8;
    const int MaxTagLength = 200;

    /// <summary>The kinds of tags. Bold is only accepted: it changes nothing, because all fonts are bold already.</summary>
    enum TagKind { None, Color, Strike, Bold, Size, Spacing, Font, Style }

    struct Tag
    {
        public TagKind Kind;
        public Color Color;
        public float Number;
        public FontFace? Face;

        /// <summary>The style named by the material of a font tag.</summary>
        public TextStyle? Look;

        /// <summary>The markup named by a style tag.</summary>
        public MarkupStyle? Style;
    }

    readonly List<Tag> openTags = [];
    TextContent content = null!;

    /// <summary>The format outside all tags.</summary>
    TextFormat plainFormat;

    /// <summary>The language for converting the text to capitals; null leaves the text as it is.</summary>
    CultureInfo? upperCaseCulture;

    public void Read(TextContent target, string text, TextStyle style, bool markup, CultureInfo? upperCaseCulture)
    {
        content = target;
        this.upperCaseCulture = upperCaseCulture;
        plainFormat = new() { Face = typography.Face(style.Font), Size = style.Size };
        ApplyStyle(ref plainFormat, style);
        openTags.Clear();
        content.Clear();
        content.Add(plainFormat);
        Read(text, depth: markup ? 0 : -1, source: -1);
    }

    /// <summary>
    /// Reads a text or the markup of a style. A negative depth ignores tags. All characters get the index <paramref name="source"/>; if
    /// that is -1, each gets its own.
    /// </summary>
    void Read(ReadOnlySpan<char> text, int depth, int source)
    {
        for (int i = 0; i < text.Length;)
        {
            int index = source < 0 ? i : source;
            if (text[i] == '<' && depth >= 0 && ReadTag(text[i..], depth, index) is var length and > 0) { i += length; continue; }
            Rune.DecodeFromUtf16(text[i..], out var rune, out int runeLength);
            content.Add(upperCaseCulture is null ? rune : Rune.ToUpper(rune, upperCaseCulture), index);
            i += runeLength;
        }
    }

    /// <summary>Returns the tag's length, or 0 if it isn't a valid tag.</summary>
    int ReadTag(ReadOnlySpan<char> text, int depth, int source)
    {
        int end = text[..Math.Min(text.Length, MaxTagLength)].IndexOf('>');
        if (end < 2) return 0;
        var tagText = text[1..end];
        bool isTag = tagText[0] == '/' ? Close(tagText[1..], depth, source) : Open(tagText, depth, source);
        return isTag ? end + 1 : 0;
    }

    bool Open(ReadOnlySpan<char> tagText, int depth, int source)
    {
        var name = NameOf(tagText);
        var value = Attribute(tagText, name);
        if (Is(name, "sprite")) return AddSprite(Attribute(tagText, "name"), source);
        var tag = new Tag { Kind = KindOf(name) };
        bool isValid = tag.Kind switch
        {
            TagKind.Strike or TagKind.Bold => tagText.Length == name.Length,
            TagKind.Color => TryColor(value, out tag.Color),
            TagKind.Size => TryLength(value, whole: plainFormat.Size, out tag.Number) && tag.Number > 0,
            TagKind.Spacing => TryLength(value, whole: 1, out tag.Number),
            TagKind.Font => FindFont(value, Attribute(tagText, "material"), ref tag),
            TagKind.Style => depth < MaxStyleDepth && Lookup(typography.Styles, value, out tag.Style),
            _ => false,
        };
        if (!isValid) return false;
        openTags.Add(tag);
        if (tag.Style is not null) Read(tag.Style.Opening, depth + 1, source);
        else content.Add(CurrentFormat());
        return true;
    }

    bool Close(ReadOnlySpan<char> name, int depth, int source)
    {
        var kind = KindOf(name);
        if (kind == TagKind.None) return false;
        int last = openTags.Count - 1;
        while (last >= 0 && openTags[last].Kind != kind) last--;
        // A closing tag without an opening one is left out.
        if (last < 0) return true;
        var closedTag = openTags[last];
        openTags.RemoveAt(last);
        if (closedTag.Style is not null) Read(closedTag.Style.Closing, depth + 1, source);
        content.Add(CurrentFormat());
        return true;
    }

    TextFormat CurrentFormat()
    {
        var format = plainFormat;
        foreach (var tag in openTags) Apply(tag, ref format);
        return format;
    }

    static void Apply(in Tag tag, ref TextFormat format)
    {
        switch (tag.Kind)
        {
            case TagKind.Color: format.Fill = tag.Color; break;
            case TagKind.Strike:
                // A thick outline would make text that is crossed out hard to read.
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
                // A part of a text has a single colour, so a gradient is reduced to its first one.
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
        // #RRGGBB or #RRGGBBAA.
        if (value is not ['#', ..] || value.Length is not (7 or 9)) return false;
        if (!uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, null, out _)) return false;
        color = Color.FromHex(value);
        return true;
    }

    /// <summary>Reads a length. With "em" or "%" it is a fraction of <paramref name="whole"/>; "px" is ignored.</summary>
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

    static ReadOnlySpan<char> NameOf(ReadOnlySpan<char> tagText) => tagText.IndexOfAny('=', ' ') is var end and >= 0 ? tagText[..end] : tagText;

    /// <summary>Returns the value after <c>name=</c>, without quotes. Empty if there is none.</summary>
    static ReadOnlySpan<char> Attribute(ReadOnlySpan<char> tagText, ReadOnlySpan<char> name)
    {
        while (!tagText.IsEmpty)
        {
            int equals = tagText.IndexOf('=');
            if (equals < 0) return default;
            var key = tagText[..equals].Trim();
            bool isMatch = Is(key[(key.LastIndexOf(' ') + 1)..], name);
            tagText = tagText[(equals + 1)..];
            bool isQuoted = tagText is ['"' or '\'', ..];
            int end = isQuoted ? tagText[1..].IndexOf(tagText[0]) + 1 : tagText.IndexOf(' ');
            if (isQuoted && end == 0) return default;
            if (end < 0) end = tagText.Length;
            if (isMatch) return isQuoted ? tagText[1..end] : tagText[..end];
            tagText = tagText[Math.Min(end + 1, tagText.Length)..];
        }
        return default;
    }
}

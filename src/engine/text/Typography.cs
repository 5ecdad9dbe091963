using System.Globalization;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>A named style for markup: the markup that replaces its opening tag and its closing tag.</summary>
public sealed record MarkupStyle(string Opening, string Closing = "");

/// <summary>The fonts, the glyph atlas and the names for markup that all texts of a world share.</summary>
public sealed class Typography
{
    public const string DisplayFont = "Rubik_900Black";
    public const string TextFont = "Nunito_800ExtraBold";
    public const string FallbackFont = "NotoSansKR_800ExtraBold";

    readonly Dictionary<string, FontFace?> faces = [];
    readonly string fontFolder;

    public Typography(string fontFolder)
    {
        this.fontFolder = fontFolder;
        // Initialises the font library early, because it first scans all fonts of the system. By the time that text is drawn, this is over.
        Task.Run(static () => SKFontManager.Default);
    }

    public GlyphAtlas Atlas { get; init; } = new();

    /// <summary>The language of the texts, which decides how they are converted to capitals.</summary>
    public CultureInfo Culture { get; set; } = CultureInfo.InvariantCulture;

    /// <summary>The function that finds the sprite named by a sprite tag.</summary>
    public Func<string, Sprite?> FindSprite { get; set; } = static name => SpriteLibrary.Default.TryGet(name);

    /// <summary>The styles for <c>&lt;font="..." material="NAME"&gt;</c>, which takes over their fill, outline, shadow and material.</summary>
    public Dictionary<string, TextStyle> Looks { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The markup for <c>&lt;style="NAME"&gt;</c>.</summary>
    public Dictionary<string, MarkupStyle> Styles { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The colours for <c>&lt;color=NAME&gt;</c>.</summary>
    public Dictionary<string, Color> Colors { get; } = new(StringComparer.OrdinalIgnoreCase) { ["white"] = Color.White, ["black"] = Color.Black };

    public FontFace Face(string name) => TryFace(name) ?? throw new FileNotFoundException($"The font '{Path.Combine(fontFolder, name + ".ttf")}' is missing");

    internal FontFace? TryFace(string name)
    {
        if (faces.TryGetValue(name, out var face)) return face;
        string path = Path.Combine(fontFolder, name + ".ttf");
        // Names come from markup, too, and must not lead to another folder.
        bool exists = name == Path.GetFileName(name) && File.Exists(path);
        return faces[name] = exists ? new(path, name == FallbackFont ? null : () => TryFace(FallbackFont)) : null;
    }
}

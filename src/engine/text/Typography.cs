using System.Globalization;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>A named style of the markup: the markup that stands for its opening and for its closing tag.</summary>
public sealed record MarkupStyle(string Opening, string Closing = "");

/// <summary>What texts share: fonts, the atlas, and the names that markup may use. One for each world.</summary>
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
        // Before its first font the library looks at all that the system has. By the time that text is drawn, that is over.
        Task.Run(static () => SKFontManager.Default);
    }

    public GlyphAtlas Atlas { get; init; } = new();

    /// <summary>The language that the texts are in; its capitals are its own.</summary>
    public CultureInfo Culture { get; set; } = CultureInfo.InvariantCulture;

    /// <summary>Finds the picture that a sprite tag names.</summary>
    public Func<string, Sprite?> FindSprite { get; set; } = static name => SpriteLibrary.Default.TryGet(name);

    /// <summary>Looks for <c>&lt;font="..." material="NAME"&gt;</c>: its fill, outline, shadow and material.</summary>
    public Dictionary<string, TextStyle> Looks { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For <c>&lt;style="NAME"&gt;</c>.</summary>
    public Dictionary<string, MarkupStyle> Styles { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For <c>&lt;color=NAME&gt;</c>.</summary>
    public Dictionary<string, Color> Colors { get; } = new(StringComparer.OrdinalIgnoreCase) { ["white"] = Color.White, ["black"] = Color.Black };

    public FontFace Face(string name) => TryFace(name) ?? throw new FileNotFoundException($"There is no font '{name}'");

    internal FontFace? TryFace(string name)
    {
        if (faces.TryGetValue(name, out var face)) return face;
        string path = Path.Combine(fontFolder, name + ".ttf");
        bool known = name == Path.GetFileName(name) && File.Exists(path);
        return faces[name] = known ? new(path, name == FallbackFont ? null : () => TryFace(FallbackFont)) : null;
    }
}

namespace Vell.Engine.Tests;

/// <summary>Opens the game's own fonts, for tests that need no <see cref="World"/>.</summary>
static class TestFonts
{
    public static Typography Open(GlyphAtlas? atlas = null)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Vell.slnx"))) folder = folder.Parent!;
        return new(Path.Combine(folder.FullName, "content", "fonts")) { Atlas = atlas ?? new() };
    }
}

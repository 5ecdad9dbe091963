using System.Text;

namespace Vell.Engine.Testing;

/// <summary>Content that a test defines itself, as file names with their text.</summary>
public sealed class TestContent(params (string File, string Text)[] files) : ContentSource
{
    public override IReadOnlyList<string> Files { get; } = [.. files.Select(file => file.File).Order(StringComparer.Ordinal)];
    public override byte[] Read(string file) => Encoding.UTF8.GetBytes(files.First(entry => entry.File == file).Text);
}

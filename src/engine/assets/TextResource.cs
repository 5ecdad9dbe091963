using System.Text;

namespace Vell.Engine;

/// <summary>A text file: the first of .xml, .txt and .json at its path.</summary>
public sealed class TextResource(string text) : IResource<TextResource>
{
    static readonly string[] extensions = [".xml", ".txt", ".json"];

    public string Text { get; } = text;

    public static TextResource? Load(Resources resources, string path)
    {
        foreach (string extension in extensions)
            if (resources.TryRead(path + extension) is { } bytes) return new(new StreamReader(new MemoryStream(bytes), Encoding.UTF8).ReadToEnd());
        return null;
    }
}

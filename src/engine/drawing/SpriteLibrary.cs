using System.Globalization;

namespace Vell.Engine;

/// <summary>All sprites of the packed art by name, such as "kit/tiles/cell". Their textures are read only when they are drawn.</summary>
public sealed class SpriteLibrary
{
    const string IndexFile = "index.txt";

    static readonly Lazy<SpriteLibrary> standard = new(static () => new(FindFolder()));

    readonly Dictionary<string, Sprite> sprites = [];
    readonly List<FileTexture> textures = [];
    float pixelsPerUnit = 1;

    public SpriteLibrary(string folder)
    {
        Folder = folder;
        string index = Path.Combine(folder, IndexFile);
        if (!File.Exists(index)) throw new FileNotFoundException($"'{index}' is missing. To pack the art, run: dotnet build tools/art", index);
        foreach (var line in File.ReadAllText(index).AsSpan().EnumerateLines()) Read(line);
    }

    /// <summary>The program's own art, shared by all worlds.</summary>
    public static SpriteLibrary Default => standard.Value;

    public string Folder { get; }
    public IReadOnlyCollection<Sprite> All => sprites.Values;

    /// <summary>
    /// The number of window pixels per art unit. Textures are loaded from the smallest copy that needn't be enlarged for it. Sprites stay
    /// the same objects when it changes.
    /// </summary>
    public float PixelsPerUnit
    {
        get => pixelsPerUnit;
        set
        {
            if (IsHalf(value) != IsHalf(pixelsPerUnit))
                foreach (var texture in textures) texture.Path = FileOf(texture, IsHalf(value));
            pixelsPerUnit = value;
        }
    }

    public Sprite? TryGet(string name) => sprites.GetValueOrDefault(name);

    public Sprite Get(string name) =>
        TryGet(name) ?? throw new KeyNotFoundException($"There is no picture '{name}' in the packed art ({Folder})");

    /// <summary>Returns the folder of the packed art: beside the program, or else in the source tree that it was built in.</summary>
    public static string FindFolder()
    {
        string shippedFolder = Path.Combine(AppContext.BaseDirectory, "art");
        if (File.Exists(Path.Combine(shippedFolder, IndexFile))) return shippedFolder;
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            string builtFolder = Path.Combine(folder.FullName, "artifacts", "art");
            if (File.Exists(Path.Combine(builtFolder, IndexFile))) return builtFolder;
        }
        return shippedFolder;
    }

    /// <summary>Whether the copies with half the resolution are sharp enough.</summary>
    static bool IsHalf(float pixelsPerUnit) => pixelsPerUnit <= .5f;

    string FileOf(FileTexture page, bool half) => Path.Combine(Folder, page.Name + (half ? ".half" : "") + Path.GetExtension(page.Path));

    /// <summary>
    /// Reads an entry of the index. Its fields are separated by tabs, and the first two are its kind and name:
    /// "page": file, width, height. The sprites on it follow.
    /// "sprite": name; left, top, width and height on the page; pivot x and y; border left, top, right and bottom; pixels per art unit.
    /// "opaque": the latest page has no transparent pixels.
    /// "area": name of the sprite; x, y, width and height of a part that isn't empty, as fractions.
    /// </summary>
    void Read(ReadOnlySpan<char> line)
    {
        if (line.IsEmpty) return;
        Span<Range> fields = stackalloc Range[13];
        line.Split(fields, '\t');
        string name = line[fields[1]].ToString();
        switch (line[fields[0]])
        {
            case "page": textures.Add(ReadPage(name, line, fields)); break;
            case "sprite": sprites.Add(name, ReadSprite(name, line, fields)); break;
            case "opaque": textures[^1].IsOpaque = true; break;
            case "area": sprites[name].Areas = [.. sprites[name].Areas, ReadArea(line, fields)]; break;
        }
    }

    FileTexture ReadPage(string file, ReadOnlySpan<char> line, ReadOnlySpan<Range> fields) =>
        new(Path.ChangeExtension(file, null), Path.Combine(Folder, file), (int)Number(line, fields[2]), (int)Number(line, fields[3]));

    Sprite ReadSprite(string name, ReadOnlySpan<char> line, Span<Range> fields)
    {
        var source = new Rect(Number(line, fields[2]), Number(line, fields[3]), Number(line, fields[4]), Number(line, fields[5]));
        var border = new Vector4(Number(line, fields[8]), Number(line, fields[9]), Number(line, fields[10]), Number(line, fields[11]));
        return new(name, textures[^1], source, source.Size / Number(line, fields[12]), new(Number(line, fields[6]), Number(line, fields[7])), border);
    }

    static Rect ReadArea(ReadOnlySpan<char> line, ReadOnlySpan<Range> fields) =>
        new(Number(line, fields[2]), Number(line, fields[3]), Number(line, fields[4]), Number(line, fields[5]));

    static float Number(ReadOnlySpan<char> line, Range field) => float.Parse(line[field], NumberStyles.Float, CultureInfo.InvariantCulture);
}

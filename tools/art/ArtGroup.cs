using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Svg.Skia;

namespace Vell.Art;

/// <summary>Files that are packed together, and packed again when one of them changes.</summary>
sealed class ArtGroup
{
    /// <summary>The version of the packing. Raise it after a change that gives other textures for the same files.</summary>
    const string PackingVersion = "4";

    const string InsetsFile = "insets.json", DetailFile = "detail.json", GroupsFile = "groups.json";

    /// <summary>
    /// Groups with lossy compression, which saves three quarters of the size. Their large pictures are so full of detail that nobody sees the
    /// loss. In the smooth gradients of skies it would show.
    /// </summary>
    static readonly string[] compressed = ["fighters/portraits", "kit/banners", "kit/crystals", "kit/pages", "kit/planets", "kit/posters", "kit/stadium"];

    readonly string content;
    readonly List<string> files = [];

    /// <param name="name">The name of the group. Textures that several of its drawings share are named after it.</param>
    /// <param name="content">The art folder.</param>
    /// <param name="folder">The folder of the files. Its tables apply to all its groups.</param>
    public ArtGroup(string name, string content, string folder)
    {
        (Name, this.content) = (name, content);
        foreach (string table in new[] { InsetsFile, DetailFile, GroupsFile })
            if (File.Exists(Path.Combine(folder, table))) files.Add(Path.Combine(folder, table));
    }

    public string Name { get; }
    public long Weight { get; private set; }

    /// <summary>Whether the file is a table with settings for the drawings in its folder, not a drawing or a rig.</summary>
    public static bool IsTable(string file) => Path.GetFileName(file) is InsetsFile or DetailFile or GroupsFile;

    public void Add(string file)
    {
        files.Add(file);
        Weight += new FileInfo(file).Length;
    }

    public string Fingerprint()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(PackingVersion));
        if (files.Exists(IsRig)) hash.AppendData(Encoding.UTF8.GetBytes(Fighter.PackingVersion));
        foreach (string file in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(NameOf(file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Writes the textures and rigs of the group and returns its lines of the index.</summary>
    public string Make(string output)
    {
        foreach (string rig in files.Where(IsRig))
            Files.WriteAtomically(PackedRig(rig, output), ReadRig(rig));

        var drawings = Drawings(output);
        var pictures = new SKSvg[drawings.Count];
        Parallel.For(0, drawings.Count, i => pictures[i] = drawings[i].Load());
        var pictureOf = drawings.Zip(pictures).ToDictionary(pair => pair.First, pair => pair.Second.Picture!);
        var pages = Page.Arrange(Name, drawings, compressed.Any(Name.StartsWith) ? ".webp" : ".png").ToList();
        Parallel.ForEach(pages.SelectMany(page => new[] { (page, divisor: 1), (page, divisor: 2) }), work =>
            PagePainter.Write(work.page, pictureOf, work.divisor, Path.Combine(output, work.divisor == 1 ? work.page.File : work.page.HalfFile)));
        string lines = Index.Lines(pages, pictureOf);
        foreach (var picture in pictures) picture.Dispose();
        return lines;
    }

    static bool IsRig(string file) => file.EndsWith(".json") && !IsTable(file);

    string PackedRig(string file, string output) => Path.Combine(output, NameOf(file) + ".json");

    string ReadRig(string file)
    {
        string svg = Path.ChangeExtension(file, ".svg"), rig = File.ReadAllText(file);
        return files.Contains(svg) ? Fighter.WithBoxes(File.ReadAllText(svg), rig) : rig;
    }

    List<Drawing> Drawings(string output)
    {
        var (insets, detail) = (Table<Dictionary<string, float[]>>(InsetsFile), Table<Dictionary<string, float>>(DetailFile));
        var dividedDrawings = Table<List<string>>(GroupsFile);
        var drawings = new List<Drawing>();
        foreach (string svg in files.Where(f => f.EndsWith(".svg")))
        {
            string text = File.ReadAllText(svg), rig = Path.ChangeExtension(svg, ".json");
            if (files.Contains(rig)) drawings.AddRange(Fighter.Read(NameOf(svg), text, File.ReadAllText(PackedRig(rig, output))));
            else drawings.Add(Whole(svg, text));
            if (dividedDrawings.Contains(Path.GetFileNameWithoutExtension(svg))) drawings.AddRange(Groups(NameOf(svg), new(text)));
        }
        return drawings;

        Drawing Whole(string svg, string text)
        {
            string name = Path.GetFileNameWithoutExtension(svg);
            return Drawing.Whole(NameOf(svg), text, insets.GetValueOrDefault(name), detail: detail.GetValueOrDefault(name, 1));
        }
    }

    static IEnumerable<Drawing> Groups(string name, NamedGroups groups) => groups.Cut(name + "/", groups.Boxes());

    /// <summary>Reads a table with settings for some drawings of the folder. Empty if there is none.</summary>
    T Table<T>(string fileName) where T : new() => files.Find(f => Path.GetFileName(f) == fileName) is { } file
        ? JsonSerializer.Deserialize<T>(File.ReadAllText(file))! : new();

    string NameOf(string file) => Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/');
}

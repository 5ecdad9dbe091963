using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Svg.Skia;

namespace Vell.Art;

/// <summary>Files that are packed together, and made again together when one of them changes.</summary>
sealed class ArtGroup(string name, string content)
{
    /// <summary>Raise it when the same files would give other textures.</summary>
    const string Recipe = "3";

    const string InsetsFile = "insets.json", DetailFile = "detail.json";

    readonly List<string> files = [];

    public string Name { get; } = name;
    public long Weight { get; private set; }

    public void Add(string file)
    {
        files.Add(file);
        Weight += new FileInfo(file).Length;
    }

    public string Fingerprint()
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(Recipe));
        foreach (string file in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(NameOf(file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    /// <summary>Writes textures and rigs; returns the lines that the index holds for them.</summary>
    public string Make(string output)
    {
        foreach (string rig in files.Where(f => f.EndsWith(".json") && Path.GetFileName(f) is not (InsetsFile or DetailFile)))
            Files.WriteWhole(PackedRig(rig, output), ReadRig(rig));

        var drawings = Drawings(output);
        var pictures = new SKSvg[drawings.Count];
        Parallel.For(0, drawings.Count, i => pictures[i] = drawings[i].Load());
        var pictureOf = drawings.Zip(pictures).ToDictionary(pair => pair.First, pair => pair.Second.Picture!);
        var pages = Page.Arrange(Name, drawings).ToList();
        Parallel.ForEach(pages.SelectMany(page => new[] { (page, divisor: 1), (page, divisor: 2) }), work =>
            PagePainter.Write(work.page, pictureOf, work.divisor, Path.Combine(output, work.page.Name + (work.divisor == 1 ? ".png" : ".half.png"))));
        string lines = Index.Lines(pages, pictureOf);
        foreach (var picture in pictures) picture.Dispose();
        return lines;
    }

    string PackedRig(string file, string output) => Path.Combine(output, NameOf(file) + ".json");

    string ReadRig(string file)
    {
        string svg = Path.ChangeExtension(file, ".svg"), rig = File.ReadAllText(file);
        return files.Contains(svg) ? Fighter.WithBoxes(File.ReadAllText(svg), rig) : rig;
    }

    List<Drawing> Drawings(string output)
    {
        var (insets, detail) = (Table<float[]>(InsetsFile), Table<float>(DetailFile));
        var drawings = new List<Drawing>();
        foreach (string svg in files.Where(f => f.EndsWith(".svg")))
        {
            string text = File.ReadAllText(svg), rig = Path.ChangeExtension(svg, ".json");
            if (files.Contains(rig)) drawings.AddRange(Fighter.Read(NameOf(svg), text, File.ReadAllText(PackedRig(rig, output))));
            else drawings.Add(Whole(svg, text));
        }
        return drawings;

        Drawing Whole(string svg, string text)
        {
            string name = Path.GetFileNameWithoutExtension(svg);
            return Drawing.Whole(NameOf(svg), text, insets.GetValueOrDefault(name), detail: detail.GetValueOrDefault(name, 1));
        }
    }

    /// <summary>What a file beside the drawings says about some of them.</summary>
    Dictionary<string, T> Table<T>(string fileName) => files.Find(f => Path.GetFileName(f) == fileName) is { } file
        ? JsonSerializer.Deserialize<Dictionary<string, T>>(File.ReadAllText(file))! : [];

    string NameOf(string file) => Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/');
}

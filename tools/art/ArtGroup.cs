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

    /// <summary>Gives the nine-slice insets of drawings.</summary>
    public const string InsetsFile = "insets.json";

    /// <summary>Gives the pixels per unit of drawings, where it isn't 1.</summary>
    public const string DetailFile = "detail.json";

    /// <summary>Lists the drawings whose named SVG groups also become pictures of their own.</summary>
    public const string NamedPartsFile = "groups.json";

    /// <summary>
    /// Groups with lossy compression, which saves three quarters of the size. Their large pictures are so full of detail that nobody sees the
    /// loss. In the smooth gradients of skies it would show.
    /// </summary>
    static readonly string[] lossyGroups = ["fighters/portraits", "kit/banners", "kit/crystals", "kit/pages", "kit/planets", "kit/posters", "kit/stadium"];

    readonly string artFolder;
    readonly List<string> files = [];

    /// <param name="name">The name of the group. Textures that several of its drawings share are named after it.</param>
    /// <param name="artFolder">Contains all drawings.</param>
    /// <param name="folder">The folder of the files. Its settings files apply to all its groups.</param>
    public ArtGroup(string name, string artFolder, string folder)
    {
        (Name, this.artFolder) = (name, artFolder);
        foreach (string settingsFile in new[] { InsetsFile, DetailFile, NamedPartsFile })
            if (File.Exists(Path.Combine(folder, settingsFile))) files.Add(Path.Combine(folder, settingsFile));
    }

    public string Name { get; }

    /// <summary>The size of all its drawings and rigs together, in bytes.</summary>
    public long FileSize { get; private set; }

    /// <summary>Whether the file contains settings for the drawings in its folder, instead of a drawing or a rig.</summary>
    public static bool IsSettingsFile(string file) => Path.GetFileName(file) is InsetsFile or DetailFile or NamedPartsFile;

    public void Add(string file)
    {
        files.Add(file);
        FileSize += new FileInfo(file).Length;
    }

    /// <summary>Returns a hash that changes with the files and with the way in which they are packed.</summary>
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
    public string Pack(string output)
    {
        files.FindAll(file => !IsSettingsFile(file)).ForEach(SourceCheck.Check);
        foreach (string rig in files.Where(IsRig))
            Files.WriteAtomically(GetPackedRigPath(rig, output), ReadRigWithPartBoxes(rig));

        var drawings = ReadDrawings(output);
        var pictures = new SKSvg[drawings.Count];
        Parallel.For(0, drawings.Count, i => pictures[i] = drawings[i].Load());
        // Skia's pictures of the drawings, which are now parsed and can be painted.
        var pictureOf = drawings.Zip(pictures).ToDictionary(pair => pair.First, pair => pair.Second.Picture!);
        var pages = Page.Arrange(Name, drawings, lossyGroups.Any(Name.StartsWith) ? ".webp" : ".png").ToList();
        // Writes each page twice: at full size, and at half the width and height for small screens.
        Parallel.ForEach(pages.SelectMany(page => new[] { (page, divisor: 1), (page, divisor: 2) }), copy =>
            PagePainter.Write(copy.page, pictureOf, copy.divisor, Path.Combine(output, copy.divisor == 1 ? copy.page.File : copy.page.HalfFile)));
        string indexLines = Index.GetLines(pages, pictureOf);
        foreach (var picture in pictures) picture.Dispose();
        return indexLines;
    }

    static bool IsRig(string file) => file.EndsWith(".json") && !IsSettingsFile(file);

    string GetPackedRigPath(string file, string output) => Path.Combine(output, NameOf(file) + ".json");

    /// <summary>Returns the text of a rig, with the position and size of each part of the figure in its drawing.</summary>
    string ReadRigWithPartBoxes(string file)
    {
        string svg = Path.ChangeExtension(file, ".svg"), rig = File.ReadAllText(file);
        // The animations that all figures of a folder share are also in a JSON file, but without a drawing.
        return files.Contains(svg) ? Fighter.WithBoxes(File.ReadAllText(svg), rig) : rig;
    }

    List<Drawing> ReadDrawings(string output)
    {
        var (insets, pixelsPerUnit) = (ReadSettings<Dictionary<string, float[]>>(InsetsFile), ReadSettings<Dictionary<string, float>>(DetailFile));
        var drawingsToCut = ReadSettings<List<string>>(NamedPartsFile);
        var drawings = new List<Drawing>();
        foreach (string svg in files.Where(file => file.EndsWith(".svg")))
        {
            string text = File.ReadAllText(svg), rig = Path.ChangeExtension(svg, ".json");
            if (files.Contains(rig)) drawings.AddRange(Fighter.Read(NameOf(svg), text, File.ReadAllText(GetPackedRigPath(rig, output))));
            else drawings.Add(ReadWholeDrawing(svg, text));
            if (drawingsToCut.Contains(Path.GetFileNameWithoutExtension(svg))) drawings.AddRange(CutNamedGroups(NameOf(svg), new(text)));
        }
        return drawings;

        Drawing ReadWholeDrawing(string svg, string text)
        {
            string name = Path.GetFileNameWithoutExtension(svg);
            return Drawing.Whole(NameOf(svg), text, insets.GetValueOrDefault(name), pixelsPerUnit: pixelsPerUnit.GetValueOrDefault(name, 1));
        }
    }

    static IEnumerable<Drawing> CutNamedGroups(string name, NamedGroups groups) => groups.Cut(name + "/", groups.Boxes());

    /// <summary>Reads a file with settings for some drawings of the folder. Empty if there is none.</summary>
    T ReadSettings<T>(string fileName) where T : new() => files.Find(path => Path.GetFileName(path) == fileName) is { } file
        ? JsonSerializer.Deserialize<T>(File.ReadAllText(file))! : new();

    string NameOf(string file) => Path.ChangeExtension(Path.GetRelativePath(artFolder, file), null).Replace('\\', '/');
}

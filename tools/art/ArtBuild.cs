namespace Vell.Art;

/// <summary>Packs the authored drawings into textures and writes their index. Only groups with changed files are packed again.</summary>
sealed class ArtBuild(string content, string output)
{
    string StateFolder => Path.Combine(output, ".groups");

    public int Run()
    {
        Directory.CreateDirectory(StateFolder);
        using var outputLock = LockOutput();
        var groups = Groups();
        int packedCount = 0;
        Parallel.ForEach(groups.OrderByDescending(group => group.Weight), group => { if (Refresh(group)) Interlocked.Increment(ref packedCount); });
        bool removed = RemoveOld(groups);
        string index = Path.Combine(output, Index.FileName);
        if (packedCount > 0 || removed || !File.Exists(index)) WriteIndex(groups, index);
        return packedCount;
    }

    /// <summary>Locks the output folder: several projects may ask for the art at once. The first one packs it, the others wait and find it done.</summary>
    FileStream LockOutput()
    {
        for (var start = DateTime.UtcNow; ; Thread.Sleep(50))
            try
            {
                return new FileStream(Path.Combine(output, ".lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow - start < TimeSpan.FromMinutes(10)) { }
    }

    /// <summary>Returns the groups. The drawings of a folder form one, but fighters, backgrounds and other large drawings are groups of their own.</summary>
    List<ArtGroup> Groups()
    {
        var groups = new SortedDictionary<string, ArtGroup>(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(content, "*.*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string relativePath = Path.GetRelativePath(content, file).Replace('\\', '/');
            if (Path.GetExtension(file) is not (".svg" or ".json") || ArtGroup.IsTable(file) || $"/{relativePath}".Contains("/.")) continue;
            string name = GroupOf(relativePath);
            if (!groups.TryGetValue(name, out var group)) groups.Add(name, group = new(name, content, Path.GetDirectoryName(file)!));
            group.Add(file);
        }
        return [.. groups.Values];
    }

    static string GroupOf(string file)
    {
        string folder = Path.GetDirectoryName(file)!.Replace('\\', '/');
        return folder is "fighters" or "kit" or "kit/backgrounds" or "kit/crystals" ? Path.ChangeExtension(file, null) : folder;
    }

    bool Refresh(ArtGroup group)
    {
        string state = StateOf(group), fingerprint = group.Fingerprint();
        if (File.Exists(state) && File.ReadLines(state).First() == fingerprint) return false;
        // Otherwise, if this failed halfway and the mistake was then undone, the old fingerprint would match and the group wouldn't be packed again.
        File.Delete(state);
        try
        {
            Files.WriteAtomically(state, fingerprint + "\n" + group.Make(output));
        }
        catch (Exception error)
        {
            throw new InvalidDataException($"content/art/{group.Name} : error : {error.Message}", error);
        }
        return true;
    }

    string StateOf(ArtGroup group) => Path.Combine(StateFolder, group.Name.Replace('/', '~'));

    bool RemoveOld(List<ArtGroup> groups)
    {
        var outdated = Directory.GetFiles(StateFolder).Except(groups.Select(StateOf)).ToList();
        outdated.ForEach(File.Delete);
        return outdated.Count > 0;
    }

    void WriteIndex(List<ArtGroup> groups, string index)
    {
        var lines = groups.SelectMany(group => File.ReadLines(StateOf(group)).Skip(1)).ToList();
        Files.WriteAtomically(index, string.Join('\n', lines) + "\n");

        var pages = lines.Where(line => line.StartsWith("page\t")).Select(line => Path.Combine(output, line.Split('\t')[1])).ToHashSet();
        foreach (string texture in Directory.EnumerateFiles(output, "*.*", SearchOption.AllDirectories))
            if (Path.GetExtension(texture) is ".png" or ".webp" && !pages.Contains(texture.Replace(".half.", "."))) File.Delete(texture);
    }
}

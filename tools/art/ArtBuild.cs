namespace Vell.Art;

/// <summary>Turns the authored drawings into textures and their index; only groups whose files changed are made again.</summary>
sealed class ArtBuild(string content, string output)
{
    string StateFolder => Path.Combine(output, ".groups");

    public int Run()
    {
        Directory.CreateDirectory(StateFolder);
        using var only = LockOutput();
        var groups = Groups();
        int made = 0;
        Parallel.ForEach(groups.OrderByDescending(group => group.Weight), group => { if (Refresh(group)) Interlocked.Increment(ref made); });
        bool removed = RemoveOld(groups);
        string index = Path.Combine(output, Index.FileName);
        if (made > 0 || removed || !File.Exists(index)) WriteIndex(groups, index);
        return made;
    }

    /// <summary>Several projects may ask for the art at once; the first makes it, the others find it done.</summary>
    FileStream LockOutput()
    {
        for (var start = DateTime.UtcNow; ; Thread.Sleep(50))
            try
            {
                return new FileStream(Path.Combine(output, ".lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow - start < TimeSpan.FromMinutes(10)) { }
    }

    /// <summary>A folder is a group; a fighter, a background and whatever else is big are one each.</summary>
    List<ArtGroup> Groups()
    {
        var groups = new SortedDictionary<string, ArtGroup>(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(content, "*.*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string place = Path.GetRelativePath(content, file).Replace('\\', '/');
            if (Path.GetExtension(file) is not (".svg" or ".json") || ArtGroup.IsTable(file) || $"/{place}".Contains("/.")) continue;
            string name = GroupOf(place);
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
        // Whoever takes a slip back that stopped this half-way gets the whole group again.
        File.Delete(state);
        try
        {
            Files.WriteAtomically(state, fingerprint + "\n" + group.Make(output));
        }
        catch (Exception slip)
        {
            throw new InvalidDataException($"content/art/{group.Name} : error : {slip.Message}", slip);
        }
        return true;
    }

    string StateOf(ArtGroup group) => Path.Combine(StateFolder, group.Name.Replace('/', '~'));

    bool RemoveOld(List<ArtGroup> groups)
    {
        var old = Directory.GetFiles(StateFolder).Except(groups.Select(StateOf)).ToList();
        old.ForEach(File.Delete);
        return old.Count > 0;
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

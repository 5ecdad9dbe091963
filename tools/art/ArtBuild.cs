namespace Vell.Art;

/// <summary>Packs the authored drawings into textures and writes their index. Only groups with changed files are packed again.</summary>
/// <param name="content">The folder with the drawings.</param>
/// <param name="output">The folder for the textures and the index.</param>
sealed class ArtBuild(string content, string output)
{
    /// <summary>Has a file for each packed group: the fingerprint of its files in the first line, then its lines of the index.</summary>
    string StateFolder => Path.Combine(output, ".groups");

    /// <summary>Returns the number of groups that had to be packed.</summary>
    public int Run()
    {
        Directory.CreateDirectory(StateFolder);
        using var outputLock = LockOutput();
        var groups = FindGroups();
        int packedCount = 0;
        // Starts with the largest groups, so that no core is left with one of them at the end.
        Parallel.ForEach(groups.OrderByDescending(group => group.FileSize), group => { if (PackIfChanged(group)) Interlocked.Increment(ref packedCount); });
        bool removed = RemoveStatesOfOldGroups(groups);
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
    List<ArtGroup> FindGroups()
    {
        var groups = new SortedDictionary<string, ArtGroup>(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(content, "*.*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string relativePath = Path.GetRelativePath(content, file).Replace('\\', '/');
            if ($"/{relativePath}".Contains("/.")) continue;
            string? mistake = Path.GetExtension(file) == ".SVG" ? "the extension must be .svg, in lower case"
                : ArtGroup.IsSettingsFile(file) ? SourceCheck.FindMistakeInSettings(file) : null;
            if (mistake != null) throw new InvalidDataException($"content/art/{relativePath} : error : {mistake}");
            if (Path.GetExtension(file) is not (".svg" or ".json") || ArtGroup.IsSettingsFile(file)) continue;
            string name = GetGroupName(relativePath);
            if (name == "") throw new InvalidDataException($"{file} must be in a subfolder. The first argument must be the folder content/art");
            if (!groups.TryGetValue(name, out var group)) groups.Add(name, group = new(name, content, Path.GetDirectoryName(file)!));
            group.Add(file);
        }
        return [.. groups.Values];
    }

    static string GetGroupName(string file)
    {
        string folder = Path.GetDirectoryName(file)!.Replace('\\', '/');
        return folder is "fighters" or "kit" or "kit/backgrounds" or "kit/crystals" ? Path.ChangeExtension(file, null) : folder;
    }

    /// <summary>Returns whether the group had to be packed.</summary>
    bool PackIfChanged(ArtGroup group)
    {
        string stateFile = GetStateFile(group), fingerprint = group.Fingerprint();
        if (File.Exists(stateFile) && File.ReadLines(stateFile).First() == fingerprint) return false;
        // Deletes the old state first. If packing failed halfway and the change was then undone, its fingerprint would match, and the group
        // would stay half packed.
        File.Delete(stateFile);
        try
        {
            Files.WriteAtomically(stateFile, fingerprint + "\n" + group.Pack(output));
        }
        catch (Exception error)
        {
            // MSBuild recognises messages in this format as errors.
            throw new InvalidDataException($"content/art/{group.Name} : error : {(error as AggregateException)?.InnerException!.Message ?? error.Message}", error);
        }
        return true;
    }

    string GetStateFile(ArtGroup group) => Path.Combine(StateFolder, group.Name.Replace('/', '~'));

    /// <summary>Returns whether there were any to remove.</summary>
    bool RemoveStatesOfOldGroups(List<ArtGroup> groups)
    {
        var outdated = Directory.GetFiles(StateFolder).Except(groups.Select(GetStateFile)).ToList();
        outdated.ForEach(File.Delete);
        return outdated.Count > 0;
    }

    /// <summary>Writes the index and deletes the textures that it no longer contains.</summary>
    void WriteIndex(List<ArtGroup> groups, string indexFile)
    {
        var lines = groups.SelectMany(group => File.ReadLines(GetStateFile(group)).Skip(1)).ToList();
        Files.WriteAtomically(indexFile, string.Join('\n', lines) + "\n");

        var textures = lines.Where(line => line.StartsWith("page\t")).Select(line => Path.Combine(output, line.Split('\t')[1])).ToHashSet();
        foreach (string file in Directory.EnumerateFiles(output, "*.*", SearchOption.AllDirectories))
        {
            string fullSizeFile = file.Replace(".half.", ".");
            if (Path.GetExtension(file) is ".png" or ".webp" && !textures.Contains(fullSizeFile)) File.Delete(file);
        }
    }
}

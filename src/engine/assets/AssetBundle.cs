namespace Vell.Engine;

/// <summary>
/// An archive of assets, textures, sounds and texts that extends the program's own content. Its files are mounted in one folder of the
/// resources and found there by path, so they can refer to each other and to all of the program's content.
/// </summary>
public sealed class AssetBundle : ContentSource
{
    readonly Resources resources;
    readonly ContentSource content;

    /// <summary>The path of each asset, by all the names that it can be requested by.</summary>
    readonly Dictionary<string, string> paths = new(StringComparer.OrdinalIgnoreCase);
    readonly List<string> pathsInOrder = [];

    /// <exception cref="InvalidDataException">The bytes are not an archive.</exception>
    public AssetBundle(string name, byte[] archive, Resources resources, string folder) : this(name, new ContentArchive(archive), resources, folder) { }

    public AssetBundle(string name, ContentSource content, Resources resources, string folder)
    {
        (Name, this.content, this.resources) = (name, content, resources);
        string[] names = new string[content.Files.Count];
        for (int i = 0; i < names.Length; i++)
        {
            string file = $"{folder}/{content.Files[i]}";
            names[i] = file.ToLowerInvariant();
            AddNames(file);
        }
        AssetNames = names;
        resources.Mount(this, folder);
        resources.Bundles.Add(this);
    }

    public string Name { get; }

    /// <summary>The full paths with their extensions, in lower case.</summary>
    public IReadOnlyList<string> AssetNames { get; }

    public override IReadOnlyList<string> Files => content.Files;
    public override byte[] Read(string file) => content.Read(file);
    public override bool Allows(Type type) => type.IsDefined(typeof(LiveContentAttribute), inherit: true);

    /// <summary>
    /// Whether the bundle has an asset, given by full path or file name, with or without extension. Upper and lower case don't matter.
    /// </summary>
    public bool Contains(string asset) => paths.ContainsKey(asset);

    /// <summary>Loads an asset. Returns null if there is none, or if it is corrupt, which is logged as an error.</summary>
    public T? Load<T>(string asset) where T : class => paths.TryGetValue(asset, out string? path) ? LoadAt<T>(path) : null;

    /// <summary>Loads all assets of a type, by path in ordinal order. Corrupt ones are skipped and logged as errors.</summary>
    public IReadOnlyList<T> LoadAll<T>() where T : class => [.. pathsInOrder.Select(LoadAt<T>).OfType<T>()];

    public ResourceRequest<T> LoadAsync<T>(string asset) where T : class => new(() => Load<T>(asset) is { } found ? [found] : []);
    public ResourceRequest<T> LoadAllAsync<T>() where T : class => new(LoadAll<T>);

    /// <summary>Removes the bundle's files from the resources. Objects that are already loaded can still be used.</summary>
    public void Unload()
    {
        if (resources.Bundles.Remove(this)) resources.Unmount(this);
    }

    public override string ToString() => Name;

    void AddNames(string file)
    {
        string path = Path.ChangeExtension(file, null);
        if (paths.TryAdd(path, path)) pathsInOrder.Add(path);
        paths.TryAdd(file, path);
        paths.TryAdd(Path.GetFileName(path), path);
        paths.TryAdd(Path.GetFileName(file), path);
    }

    T? LoadAt<T>(string path) where T : class
    {
        try
        {
            return resources.TryLoadOfType<T>(path);
        }
        catch (Exception error) when (error is AuthoringException or InvalidDataException)
        {
            World.Current.Log.Error($"Cannot load '{path}' of the bundle '{Name}': {error.Message}");
            return null;
        }
    }
}

using System.Text;
using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// The authored content of a world, loaded by the path of its file without extension. Each object is loaded once and then shared. The
/// content belongs to one world and its thread; other worlds have their own objects.
/// </summary>
public sealed class Resources
{
    const string AssetExtension = ".json";

    readonly List<(ContentSource Source, string Prefix)> mounts = [];

    /// <summary>All files by their full name, each with its name within its source.</summary>
    readonly Dictionary<string, (ContentSource Source, string Name)> files = new(StringComparer.Ordinal);

    /// <summary>The loaded assets and templates by their path.</summary>
    readonly Dictionary<string, object> loadedAssets = new(StringComparer.Ordinal);

    /// <summary>The loaded textures, sounds, texts and other <see cref="IResource{TSelf}"/>. Null if there is none at the path.</summary>
    readonly Dictionary<(Type Type, string Path), object?> loadedResources = [];

    /// <summary>The classes of the files that have been looked at, so that those of another class needn't be parsed again.</summary>
    readonly Dictionary<string, Type> classesByPath = new(StringComparer.Ordinal);

    /// <summary>These set the values of objects that have been created.</summary>
    readonly Queue<Action> pendingReads = new();
    readonly List<IAfterValuesSet> listeners = [];

    /// <summary>The paths of assets and templates whose load may still fail.</summary>
    readonly List<string> unfinishedPaths = [];
    string[]? cachedPaths;

    /// <summary>How many loads are running within each other: a listener may load something itself.</summary>
    int depth;

    public Resources(params ReadOnlySpan<ContentSource> sources)
    {
        foreach (var source in sources) Mount(source);
    }

    /// <summary>
    /// Whether to load only data, for programs that display nothing. References to textures, sounds and scene objects are left null, and
    /// their files may be missing.
    /// </summary>
    public bool LoadsOnlyData { get; init; }

    /// <summary>Adds the files of a source, below the given folder. They replace existing files of the same name, except for what is already loaded.</summary>
    public void Mount(ContentSource source, string folder = "")
    {
        mounts.Add((source, folder.Length > 0 ? folder + '/' : ""));
        AddFiles(mounts[^1]);
        // Forgets what couldn't be found, because it may exist now.
        foreach (var (key, found) in loadedResources.ToArray())
            if (found == null) loadedResources.Remove(key);
        ClearCachedPaths();
    }

    /// <summary>Removes the files of a source. Objects loaded from them can still be used, but are no longer found.</summary>
    public void Unmount(ContentSource source)
    {
        var removedPaths = files.Where(file => file.Value.Source == source).Select(file => Path.ChangeExtension(file.Key, null)).ToHashSet();
        foreach (string path in removedPaths) loadedAssets.Remove(path);
        foreach (var key in loadedResources.Keys.Where(key => removedPaths.Contains(key.Path)).ToArray()) loadedResources.Remove(key);
        mounts.RemoveAll(mount => mount.Source == source);
        // Lists the other sources again, because the removed files may have replaced some of theirs.
        files.Clear();
        mounts.ForEach(AddFiles);
        ClearCachedPaths();
    }

    void AddFiles((ContentSource Source, string Prefix) mount)
    {
        foreach (string name in mount.Source.Files) files[mount.Prefix + name] = (mount.Source, name);
    }

    void ClearCachedPaths()
    {
        cachedPaths = null;
        classesByPath.Clear();
    }

    /// <summary>
    /// Loads what is at the path: an asset, texture, sound, text, template, its root object or a component of its root. Throws if there is
    /// none.
    /// </summary>
    public T Load<T>(string path) where T : class => TryLoad<T>(path) ?? throw References.MissingError(path, typeof(T), this);

    /// <summary>Loads what is at the path, or returns null if there is none or if it has another type.</summary>
    public T? TryLoad<T>(string path) where T : class => LoadCompletely(static (resources, path) => resources.ResolveReference(path, typeof(T)), path) as T;

    public object Load(Type type, string path) => TryLoad(type, path) ?? throw References.MissingError(path, type, this);
    public object? TryLoad(Type type, string path) => LoadCompletely((resources, path) => resources.ResolveReference(path, type), path);

    /// <summary>Loads all assets or templates of a class or interface in a folder and below it, by path in ordinal order.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder = "") where T : class => LoadCompletely(static (resources, folder) => resources.FindAll<T>(folder), folder);

    /// <summary>Returns a copy of an asset that the caller may change. It keeps the name, and shares the objects that it refers to.</summary>
    public static T CopyOf<T>(T asset) where T : Asset
    {
        var copier = ClassCopier.Of(asset.GetType());
        var copy = (T)copier.Create();
        copy.AssetPath = asset.AssetPath;
        copier.Copy(asset, copy);
        if (copier.NeedsNotification) ((IAfterValuesSet)copy).AfterValuesSet();
        return copy;
    }

    /// <summary>Loads at the start of the next frame of the current world.</summary>
    public ResourceRequest<T> LoadAsync<T>(string path) where T : class => new(() => TryLoad<T>(path) is { } found ? [found] : []);

    /// <summary>Loads like <see cref="TryLoad{T}(string)"/>, but doesn't even create assets of another class.</summary>
    internal T? TryLoadOfType<T>(string path) where T : class => LoadCompletely(static (resources, path) => resources.FindOfType<T>(path), path);

    /// <summary>The bundles that extend the program's own content, in the order in which they were added.</summary>
    public List<AssetBundle> Bundles { get; } = [];

    /// <summary>
    /// The paths where assets and templates may be: all JSON files, whether they contain one or not, and the templates made by code.
    /// </summary>
    public IReadOnlyList<string> Paths => cachedPaths ??= ListPaths();

    /// <summary>Reads the bytes of a file, named with its extension. Null if there is none.</summary>
    public byte[]? TryRead(string file) => files.TryGetValue(file, out var entry) ? entry.Source.Read(entry.Name) : null;

    public bool HasFile(string file) => files.ContainsKey(file);

    /// <summary>Returns the path of a file on disk. Null if there is none, or if it is packed in an archive.</summary>
    public string? PathOnDisk(string file) => files.TryGetValue(file, out var entry) ? entry.Source.PathOnDisk(entry.Name) : null;

    /// <summary>Returns the files below a folder, with their extensions, in ordinal order.</summary>
    public IReadOnlyList<string> FilesBelow(string folder, string extension = "") =>
        [.. files.Keys.Where(file => IsBelow(file, folder) && file.EndsWith(extension, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    /// <summary>
    /// Returns the object that a path refers to. Its values may not have been read yet, so that files can refer to each other in cycles.
    /// </summary>
    internal object? ResolveReference(string path, Type type)
    {
        if (ValueReaders.Implements(type, typeof(IResource<>))) return LoadResource(path, type);
        var found = Find(path);
        if (type.IsInstanceOfType(found)) return found;
        if (found is not Template template) return null;
        return type == typeof(SceneObject) ? template.Root : template.Root.Get(type);
    }

    internal void QueueNotification(IAfterValuesSet listener) => listeners.Add(listener);

    object? LoadResource(string path, Type type)
    {
        if (loadedResources.TryGetValue((type, path), out object? cached)) return cached;
        var load = typeof(Resources).GetMethod(nameof(CallLoad), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(type).CreateDelegate<Func<Resources, string, object?>>();
        return loadedResources[(type, path)] = load(this, path);
    }

    static object? CallLoad<T>(Resources resources, string path) where T : class, IResource<T> => T.Load(resources, path);

    object? Find(string path)
    {
        if (loadedAssets.TryGetValue(path, out object? cached)) return cached;
        if (TemplateBuilders.Find(path) is { } build)
        {
            if (HasFile(path + AssetExtension)) throw new AuthoringException($"the template '{path}' is already built in code: rename or delete {path}{AssetExtension}");
            return loadedAssets[path] = new Template(path, this, build);
        }
        return TryRead(path + AssetExtension) is { } bytes ? Create(path, bytes, typeof(object)) : null;
    }

    List<T> FindAll<T>(string folder) where T : class
    {
        var all = new List<T>();
        foreach (string path in Paths)
            if (IsBelow(path, folder) && FindOfType<T>(path) is { } asset) all.Add(asset);
        return all;
    }

    T? FindOfType<T>(string path) where T : class
    {
        if (ValueReaders.Implements(typeof(T), typeof(IResource<>))) return LoadResource(path, typeof(T)) as T;
        if (classesByPath.TryGetValue(path, out var knownClass) && !typeof(T).IsAssignableFrom(knownClass)) return null;
        if (loadedAssets.TryGetValue(path, out object? found)) return found as T;
        if (TemplateBuilders.Find(path) != null) return Find(path) as T;
        return TryRead(path + AssetExtension) is { } bytes ? Create(path, bytes, typeof(T)) as T : null;
    }

    string[] ListPaths() =>
    [
        .. files.Keys.Where(static file => file.EndsWith(AssetExtension, StringComparison.Ordinal)).Select(static file => file[..^AssetExtension.Length])
            .Union(TemplateBuilders.Paths).Order(StringComparer.Ordinal),
    ];

    static bool IsBelow(string path, string folder) =>
        folder.Length == 0 || path.Length > folder.Length && path[folder.Length] == '/' && path.StartsWith(folder, StringComparison.Ordinal);

    /// <summary>Creates and registers an asset or template; its values are read later. Null if its class isn't the requested one.</summary>
    object? Create(string path, byte[] bytes, Type requestedType)
    {
        string file = path + AssetExtension;
        JsonDocument? document = null;
        try
        {
            // Unlike an array, a stream may begin with a byte order mark, which some editors on Windows write.
            document = JsonDocument.Parse(new MemoryStream(bytes), new() { CommentHandling = JsonCommentHandling.Skip });
            var root = document.RootElement;
            // There may be other JSON files among the assets.
            if (root.ValueKind != JsonValueKind.Object || !root.TryGetProperty("type", out var name)) return null;
            var reader = new MemberReader(this, file);
            string className = new AuthoredValue(name, reader).Text;
            var type = className == TemplateReader.NoComponent ? typeof(Template) : TypeNames.FindForFile(className);
            if (!files[file].Source.Allows(type)) throw new AuthoringException($"a bundle can't contain a {type.Name}: it only comes with the program");
            // If the type is no asset, the file is a template: the type is then the first component of its root, if it has any.
            bool isAsset = typeof(Asset).IsAssignableFrom(type);
            classesByPath[path] = isAsset ? type : typeof(Template);
            if (!requestedType.IsAssignableFrom(classesByPath[path])) return null;
            object created = isAsset ? CreateAsset(path, type, reader, document) : CreateTemplate(path, reader, document);
            // The document is still needed: it is disposed once the values have been read.
            document = null;
            return created;
        }
        catch (JsonException exception)
        {
            var error = new AuthoringException(bytes is [0xFF or 0xFE, ..] ? "must be saved as UTF-8" : JsonSyntaxErrors.Describe(exception, Encoding.UTF8.GetString(bytes)));
            error.SetFile(file);
            throw error;
        }
        catch (AuthoringException error)
        {
            error.SetFile(file);
            throw;
        }
        finally
        {
            document?.Dispose();
        }
    }

    Asset CreateAsset(string path, Type type, MemberReader reader, JsonDocument document)
    {
        var asset = (Asset)AuthoredType.Of(type).Create();
        asset.AssetPath = path;
        Register(path, asset);
        ReadLater(document, reader, () => reader.ReadMembers(asset, document.RootElement, static name => name == "type"));
        return asset;
    }

    Template CreateTemplate(string path, MemberReader reader, JsonDocument document)
    {
        var template = new Template(path, new SceneObject(path[(path.LastIndexOf('/') + 1)..]));
        reader.Template = new(reader, template.Root);
        Register(path, template);
        reader.Template.ReadObject(template.Root, document.RootElement, "");
        ReadLater(document, reader, reader.Template.ReadComponentValues);
        return template;
    }

    void Register(string path, object content)
    {
        loadedAssets.Add(path, content);
        unfinishedPaths.Add(path);
    }

    void ReadLater(JsonDocument document, MemberReader reader, Action read) => pendingReads.Enqueue(() =>
    {
        try
        {
            using (document) read();
        }
        catch (AuthoringException error)
        {
            error.SetFile(reader.File);
            throw;
        }
    });

    /// <summary>
    /// Runs a load to its end: when this returns, everything that the object refers to has been read, too. After an error none of it stays
    /// registered.
    /// </summary>
    T LoadCompletely<T>(Func<Resources, string, T> load, string path)
    {
        depth++;
        try
        {
            var found = load(this, path);
            while (pendingReads.TryDequeue(out var read)) read();
            while (listeners.Count > 0)
            {
                var readyListeners = listeners.ToArray();
                listeners.Clear();
                foreach (var listener in readyListeners) listener.AfterValuesSet();
            }
            if (depth == 1) unfinishedPaths.Clear();
            return found;
        }
        catch
        {
            foreach (string unfinishedPath in unfinishedPaths) loadedAssets.Remove(unfinishedPath);
            unfinishedPaths.Clear();
            pendingReads.Clear();
            listeners.Clear();
            throw;
        }
        finally
        {
            depth--;
        }
    }
}

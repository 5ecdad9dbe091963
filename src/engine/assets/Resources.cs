using System.Text.Json;

namespace Vell.Engine;

/// <summary>
/// Everything authored, by the path of its file without extension. What was loaded once is the same object from then on. It belongs to
/// one world and its thread; several worlds have their own objects.
/// </summary>
public sealed class Resources
{
    const string AssetExtension = ".json";

    readonly List<(ContentSource Source, string Prefix)> mounts = [];
    readonly Dictionary<string, (ContentSource Source, string Name)> files = new(StringComparer.Ordinal);
    readonly Dictionary<string, object> loaded = new(StringComparer.Ordinal);
    readonly Dictionary<(Type, string), object?> byType = [];
    readonly Dictionary<string, Type> classes = new(StringComparer.Ordinal);
    readonly Queue<Action> unfilled = new();
    readonly List<IAfterLoading> listeners = [];
    readonly List<string> unfinished = [];
    string[]? paths;
    int depth;

    public Resources(params ReadOnlySpan<ContentSource> sources)
    {
        foreach (var source in sources) Mount(source);
    }

    /// <summary>
    /// For programs that show nothing: what files refer to in pictures, sounds and objects is left out, and need not be there.
    /// </summary>
    public bool HasOnlyData { get; init; }

    /// <summary>Adds files below a folder; where a name exists already, the new file takes its place for what is not loaded yet.</summary>
    public void Mount(ContentSource source, string folder = "")
    {
        mounts.Add((source, folder.Length > 0 ? folder + '/' : ""));
        List(mounts[^1]);
        // What was missing may be there now.
        foreach (var (key, found) in byType.ToArray())
            if (found == null) byType.Remove(key);
        ForgetPaths();
    }

    /// <summary>Removes the files of a source; what was loaded from them stays with those who hold it, but is not found any more.</summary>
    public void Unmount(ContentSource source)
    {
        var gone = files.Where(file => file.Value.Source == source).Select(file => Path.ChangeExtension(file.Key, null)).ToHashSet();
        foreach (string path in gone) loaded.Remove(path);
        foreach (var key in byType.Keys.Where(key => gone.Contains(key.Item2)).ToArray()) byType.Remove(key);
        mounts.RemoveAll(mount => mount.Source == source);
        // Files whose place it had taken come back.
        files.Clear();
        mounts.ForEach(List);
        ForgetPaths();
    }

    void List((ContentSource Source, string Prefix) mount)
    {
        foreach (string name in mount.Source.Files) files[mount.Prefix + name] = (mount.Source, name);
    }

    void ForgetPaths()
    {
        paths = null;
        classes.Clear();
    }

    /// <summary>What lies at the path: an asset, a picture, a sound, a text, a template, its root object or a component of its root.</summary>
    public T Load<T>(string path) where T : class => TryLoad<T>(path) ?? throw new AuthoringException($"there is no {typeof(T).Name} '{path}'");

    /// <summary>The same; null when there is none or when it is something else.</summary>
    public T? TryLoad<T>(string path) where T : class => Finish(static (resources, path) => resources.ResolveReference(path, typeof(T)), path) as T;

    public object Load(Type type, string path) => TryLoad(type, path) ?? throw new AuthoringException($"there is no {type.Name} '{path}'");
    public object? TryLoad(Type type, string path) => Finish((resources, path) => resources.ResolveReference(path, type), path);

    /// <summary>All assets or templates of a class or interface in a folder and below it, by path in ordinal order.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder = "") where T : class => Finish(static (resources, folder) => resources.All<T>(folder), folder);

    /// <summary>A copy of an asset that its owner may change. It keeps the name; what it refers to is shared.</summary>
    public static T CopyOf<T>(T asset) where T : Asset
    {
        var copier = ClassCopier.Of(asset.GetType());
        var copy = (T)copier.Create();
        copy.AssetPath = asset.AssetPath;
        copier.Copy(asset, copy);
        if (copier.NeedsAfterLoading) ((IAfterLoading)copy).AfterLoading();
        return copy;
    }

    /// <summary>Loads at the start of the next frame of the current world.</summary>
    public ResourceRequest<T> LoadAsync<T>(string path) where T : class => new(() => TryLoad<T>(path) is { } found ? [found] : []);

    /// <summary>The same as <see cref="TryLoad{T}(string)"/>, but an asset of another class is not even read.</summary>
    internal T? TryLoadOfType<T>(string path) where T : class => Finish(static (resources, path) => resources.FindOfType<T>(path), path);

    /// <summary>The archives that joined the program's own content, in the order in which they came.</summary>
    public List<AssetBundle> Bundles { get; } = [];

    /// <summary>Where assets and templates may lie: all JSON files, whether they hold one or not, and the templates made by code.</summary>
    public IReadOnlyList<string> Paths => paths ??= ListPaths();

    /// <summary>The bytes of a file, named with its extension; null: none.</summary>
    public byte[]? TryRead(string file) => files.TryGetValue(file, out var entry) ? entry.Source.Read(entry.Name) : null;

    public bool HasFile(string file) => files.ContainsKey(file);

    /// <summary>Where a file lies on disk; null when there is none or when it is packed in an archive.</summary>
    public string? PathOnDisk(string file) => files.TryGetValue(file, out var entry) ? entry.Source.PathOnDisk(entry.Name) : null;

    /// <summary>The files below a folder, with their extension, in ordinal order.</summary>
    public IReadOnlyList<string> FilesBelow(string folder, string extension = "") =>
        [.. files.Keys.Where(file => IsBelow(file, folder) && file.EndsWith(extension, StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    /// <summary>
    /// What a path stands for, made but perhaps not filled yet, so that files can refer to each other in circles.
    /// </summary>
    internal object? ResolveReference(string path, Type type)
    {
        if (ValueReaders.Implements(type, typeof(IResource<>))) return LoadResource(path, type);
        var found = Find(path);
        if (type.IsInstanceOfType(found)) return found;
        if (found is not Template template) return null;
        return type == typeof(SceneObject) ? template.Root : template.Root.Get(type);
    }

    internal void QueueAfterLoading(IAfterLoading listener) => listeners.Add(listener);

    object? LoadResource(string path, Type type)
    {
        if (byType.TryGetValue((type, path), out object? known)) return known;
        var load = typeof(Resources).GetMethod(nameof(CallLoad), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(type).CreateDelegate<Func<Resources, string, object?>>();
        return byType[(type, path)] = load(this, path);
    }

    static object? CallLoad<T>(Resources resources, string path) where T : class, IResource<T> => T.Load(resources, path);

    object? Find(string path)
    {
        if (loaded.TryGetValue(path, out object? known)) return known;
        if (TemplateBuilders.Find(path) is { } build)
        {
            if (HasFile(path + AssetExtension)) throw new AuthoringException($"'{path}' is made by code and by a file: there must be one");
            return loaded[path] = new Template(path, this, build);
        }
        return TryRead(path + AssetExtension) is { } bytes ? Begin(path, bytes, typeof(object)) : null;
    }

    List<T> All<T>(string folder) where T : class
    {
        var all = new List<T>();
        foreach (string path in Paths)
            if (IsBelow(path, folder) && FindOfType<T>(path) is { } wanted) all.Add(wanted);
        return all;
    }

    T? FindOfType<T>(string path) where T : class
    {
        if (ValueReaders.Implements(typeof(T), typeof(IResource<>))) return LoadResource(path, typeof(T)) as T;
        if (classes.TryGetValue(path, out var known) && !typeof(T).IsAssignableFrom(known)) return null;
        if (loaded.TryGetValue(path, out object? found)) return found as T;
        if (TemplateBuilders.Find(path) != null) return Find(path) as T;
        return TryRead(path + AssetExtension) is { } bytes ? Begin(path, bytes, typeof(T)) as T : null;
    }

    string[] ListPaths() =>
    [
        .. files.Keys.Where(static file => file.EndsWith(AssetExtension, StringComparison.Ordinal)).Select(static file => file[..^AssetExtension.Length])
            .Union(TemplateBuilders.Paths).Order(StringComparer.Ordinal),
    ];

    static bool IsBelow(string path, string folder) =>
        folder.Length == 0 || path.Length > folder.Length && path[folder.Length] == '/' && path.StartsWith(folder, StringComparison.Ordinal);

    /// <summary>Makes and registers an asset; its fields are read later. Null when its class is not the wanted one.</summary>
    object? Begin(string path, byte[] bytes, Type wanted)
    {
        string file = path + AssetExtension;
        JsonDocument? document = null;
        try
        {
            document = JsonDocument.Parse(bytes, new() { CommentHandling = JsonCommentHandling.Skip });
            var root = document.RootElement;
            // Other JSON files may lie between the assets.
            if (root.ValueKind != JsonValueKind.Object || !root.TryGetProperty("type", out var name)) return null;
            var reader = new FileReader(this, file);
            string className = new AuthoredValue(name, reader).Text;
            var type = className == TemplateReader.NoComponent ? typeof(Template) : TypeNames.FindForFile(className);
            if (!files[file].Source.Allows(type)) throw new AuthoringException($"a {type.Name} may not come with these files");
            bool isAsset = typeof(Asset).IsAssignableFrom(type);
            classes[path] = isAsset ? type : typeof(Template);
            if (!wanted.IsAssignableFrom(classes[path])) return null;
            object made = isAsset ? BeginAsset(path, type, reader, document) : BeginTemplate(path, reader, document);
            document = null;
            return made;
        }
        catch (JsonException mistake)
        {
            var slip = new AuthoringException(mistake.Message, mistake);
            slip.InFile(file);
            throw slip;
        }
        catch (AuthoringException slip)
        {
            slip.InFile(file);
            throw;
        }
        finally
        {
            document?.Dispose();
        }
    }

    Asset BeginAsset(string path, Type type, FileReader reader, JsonDocument document)
    {
        var asset = (Asset)AuthoredType.Of(type).Create();
        asset.AssetPath = path;
        Register(path, asset);
        FillLater(document, reader, () => reader.Fill(asset, document.RootElement, static name => name == "type"));
        return asset;
    }

    Template BeginTemplate(string path, FileReader reader, JsonDocument document)
    {
        var template = new Template(path, new SceneObject(path[(path.LastIndexOf('/') + 1)..]));
        reader.Template = new(reader, template.Root);
        Register(path, template);
        reader.Template.ReadObject(template.Root, document.RootElement, "");
        FillLater(document, reader, reader.Template.FillComponents);
        return template;
    }

    void Register(string path, object made)
    {
        loaded.Add(path, made);
        unfinished.Add(path);
    }

    void FillLater(JsonDocument document, FileReader reader, Action fill) => unfilled.Enqueue(() =>
    {
        try
        {
            using (document) fill();
        }
        catch (AuthoringException slip)
        {
            slip.InFile(reader.File);
            throw;
        }
    });

    /// <summary>Runs a load to its end: also everything it refers to is filled when this returns. After a slip none of it stays.</summary>
    T Finish<T>(Func<Resources, string, T> load, string path)
    {
        depth++;
        try
        {
            var found = load(this, path);
            while (unfilled.TryDequeue(out var fill)) fill();
            while (listeners.Count > 0)
            {
                var told = listeners.ToArray();
                listeners.Clear();
                foreach (var listener in told) listener.AfterLoading();
            }
            if (depth == 1) unfinished.Clear();
            return found;
        }
        catch
        {
            foreach (string begun in unfinished) loaded.Remove(begun);
            unfinished.Clear();
            unfilled.Clear();
            listeners.Clear();
            throw;
        }
        finally
        {
            depth--;
        }
    }
}

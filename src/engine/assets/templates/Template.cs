namespace Vell.Engine;

/// <summary>
/// A tree of authored objects. No callbacks run on it, but it can be read, and the whole or any part of it can be copied. A template that
/// is created by code is built when its <see cref="Root"/> is first used.
/// </summary>
public sealed class Template
{
    readonly Resources? resources;
    readonly Action<TemplateNode>? build;
    SceneObject? root;

    internal Template(string path, Resources resources, Action<TemplateNode> build) => (Path, this.resources, this.build) = (path, resources, build);

    internal Template(string path, SceneObject root) => (Path, this.root) = (path, root);

    public string Path { get; }
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];
    public SceneObject Root => root ?? Build();

    /// <summary>Returns the first component of the class or interface on the root.</summary>
    public T? Get<T>() where T : class => Root.Get<T>();

    public override string ToString() => Path;

    SceneObject Build()
    {
        // Set before the template is finished, because templates may refer to each other in cycles.
        root = new SceneObject(Name);
        try
        {
            build!(new TemplateNode(root, Path, resources!));
            var components = root.GetAllInChildren<Component>(includeInactive: true);
            Complete(components);
            if (components.Find(static component => component is Button { HasOwnHandlers: true }) is { } button)
                throw new AuthoringException($"{button} has a handler that was added with OnClick +=, which copies of the template lose. Use Calls.Add");
            return root;
        }
        catch (Exception exception)
        {
            root = null;
            if (exception is not AuthoringException error) error = new(exception.Message, exception);
            error.SetFile(Path);
            throw error;
        }
    }

    static void Complete(List<Component> components)
    {
        foreach (var component in components) AuthoredType.Of(component.GetType()).ReplaceNullByEmpty(component);
        foreach (var component in components) (component as IAfterValuesSet)?.AfterValuesSet();
    }
}

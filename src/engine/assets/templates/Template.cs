namespace Vell.Engine;

/// <summary>
/// An authored object tree. No callback ever runs on it: its parts can be read, and it or any part of it can be copied. One that is made by
/// code is built when its <see cref="Root"/> is first asked for.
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

    /// <summary>The first component of the class or interface on the root.</summary>
    public T? Get<T>() where T : class => Root.Get<T>();

    public override string ToString() => Path;

    SceneObject Build()
    {
        // Known before it is finished: templates may refer to each other in circles.
        root = new SceneObject(Name);
        try
        {
            build!(new TemplateNode(root, Path, resources!));
            Complete(root.GetAllInChildren<Component>(includeInactive: true));
            return root;
        }
        catch (Exception mistake)
        {
            root = null;
            if (mistake is not AuthoringException slip) slip = new(mistake.Message, mistake);
            slip.InFile(Path);
            throw slip;
        }
    }

    static void Complete(List<Component> components)
    {
        foreach (var component in components) AuthoredType.Of(component.GetType()).FillEmpty(component);
        foreach (var component in components) (component as IAfterLoading)?.AfterLoading();
    }
}

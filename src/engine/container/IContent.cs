namespace Vell.Engine;

/// <summary>Where a world's templates and assets come from. What is missing is an exception that names the path.</summary>
public interface IContent
{
    /// <summary>The inert tree at a resource path; copy it, never place it.</summary>
    SceneObject LoadTemplate(string path);
    object LoadAsset(Type type, string path);
    object CopyAsset(object asset);

    /// <summary>A copy of any object tree, outside of every scene.</summary>
    SceneObject Copy(SceneObject original);
}

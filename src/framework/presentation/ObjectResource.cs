namespace Vell.Framework.Presentation;

/// <summary>A reference to a built-in resource, authored as its path and loaded on demand.</summary>
public abstract class ObjectResource<T>(string resourceLocation) where T : class
{
    public string resourceLocation = resourceLocation;

    public bool IsValid() => !string.IsNullOrEmpty(resourceLocation);

    public T? LoadResource() => IsValid() ? World.Current.Resources.TryLoad<T>(resourceLocation) : null;

    public ResourceRequest<T> LoadResourceAsync() => World.Current.Resources.LoadAsync<T>(resourceLocation);

    /// <summary>Loads the resource, and logs a message if it doesn't exist.</summary>
    public static implicit operator T?(ObjectResource<T> reference)
    {
        var resource = reference.LoadResource();
        if (resource == null) Snitch.Log($"ObjectResource: Warning: {reference.resourceLocation} not found");
        return resource;
    }
}

public sealed class TemplateObjectResource(string resourceLocation = "")
    : ObjectResource<SceneObject>(resourceLocation), IAuthoredValue<TemplateObjectResource>
{
    public static TemplateObjectResource Read(in AuthoredValue value) => new(value.Text);
}

/// <summary>Not used by the game.</summary>
public sealed class SoundObjectResource(string resourceLocation = "")
    : ObjectResource<AudioClip>(resourceLocation), IAuthoredValue<SoundObjectResource>
{
    public static SoundObjectResource Read(in AuthoredValue value) => new(value.Text);
}

/// <summary>Not used by the game.</summary>
public sealed class ObjectResource_Texture(string resourceLocation = "")
    : ObjectResource<Texture>(resourceLocation), IAuthoredValue<ObjectResource_Texture>
{
    public static ObjectResource_Texture Read(in AuthoredValue value) => new(value.Text);
}

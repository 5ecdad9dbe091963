namespace Vell.App.Debug;

/// <summary>
/// A component, or a family of them, to poke at alone. The gallery finds every class of this kind; a tour takes a picture of each.
/// </summary>
public abstract class GalleryPage
{
    public abstract string Name { get; }

    /// <summary>Builds on a screen whose upper 200 units belong to the gallery.</summary>
    public abstract void Build(TemplateNode page);

    /// <summary>Called when the page stands in the gallery's scene, whose container has the services of the game.</summary>
    public virtual void Opened(SceneObject page) { }

    /// <summary>Uses the open page, for a second picture of the tour.</summary>
    public virtual void Poke(SceneObject page) { }

    /// <summary>Seconds from then to the picture.</summary>
    public virtual float PokeTime => .3f;
}

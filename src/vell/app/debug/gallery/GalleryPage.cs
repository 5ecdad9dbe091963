namespace Vell.App.Debug;

/// <summary>
/// A page that shows a component, or a family of them, by itself. The gallery finds every subclass; the tour takes a picture of each page.
/// </summary>
public abstract class GalleryPage
{
    public abstract string Name { get; }

    /// <summary>Builds the page on a screen whose top 200 units belong to the gallery.</summary>
    public abstract void Build(TemplateNode page);

    /// <summary>Called when the page is in the gallery's scene, whose container has the game's services.</summary>
    public virtual void Opened(SceneObject page) { }

    /// <summary>Interacts with the open page. The tour then takes a second picture, but only of pages that override this method.</summary>
    public virtual void Interact(SceneObject page) { }

    /// <summary>Seconds between <see cref="Interact"/> and the second picture.</summary>
    public virtual float SecondsAfterInteraction => .3f;
}

namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

/// <summary>Makes copies of a template, or empty objects while it has none.</summary>
public sealed class TemplateArtFactory(Instantiator instantiator, SceneObject? artTemplate = null) : IArtFactory
{
    SceneObject? artTemplate = artTemplate;

    public void UseArtTemplate(SceneObject? template) => artTemplate = template;

    public SceneObject Create(Transform parent) =>
        artTemplate != null ? instantiator.Copy(artTemplate, parent) : instantiator.CreateObject("Empty Art", parent);
}

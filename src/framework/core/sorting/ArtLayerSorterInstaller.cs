namespace Kestra.Vantrel.Sorting;

/// <summary>
/// Sorts the art of a context's scene, in the layer that a provider there names, if there is one. Contexts below one that is installed
/// share its sorters.
/// </summary>
public class ArtLayerSorterInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ISortingLayerProvider>().FromScene();
        if (!Container.Has<ArtLayerSorterFactory>()) Container.Bind<ArtLayerSorterFactory>().Single();
    }
}

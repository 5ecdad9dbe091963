namespace Kestra.Vantrel.Sorting;

/// <summary>
/// Binds the sorting of the art in the context's scene. A provider in the scene can choose the sorting layer. Child contexts share the
/// sorters of their parent.
/// </summary>
public class ArtLayerSorterInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ISortingLayerProvider>().FromScene();
        if (!Container.Has<ArtLayerSorterFactory>()) Container.Bind<ArtLayerSorterFactory>().Single();
    }
}

namespace Kestra.Vantrel.Sorting;

/// <summary>For the project's context: art is then sorted in every scene.</summary>
public class ArtLayerSorterInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<ArtLayerSorterFactory>().Single();
}

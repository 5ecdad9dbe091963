namespace Kestra.Vantrel.ArtFader;

/// <summary>Gives the art below its object a fader.</summary>
public class ArtFaderHierarchyInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<ArtFader>().ToNewComponentOn(Object).Single();
        Container.Bind<ArtFaderHierarchy>()
            .WithArguments(Object.GetAllInChildren<IArtFaderComponent>(includeInactive: true)).Single().Eager();
    }

    sealed class ArtFaderHierarchy
    {
        public ArtFaderHierarchy(ArtFader fader, List<IArtFaderComponent> components)
        {
            foreach (var component in components) component.ArtFader = fader;
        }
    }
}

/*
 * Binds one ArtFader on the installer's object and assigns it to the fader components found there,
 * including inactive ones.
 */
namespace Kestra.Vantrel.ArtFader;

/// <summary>Adds an <see cref="ArtFader"/> for all art below its object.</summary>
public class ArtFaderHierarchyInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<ArtFader>().ToNewComponentOn(Object).Single();
        // Eager because the constructor does the work and no other class can request this private
        // type.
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

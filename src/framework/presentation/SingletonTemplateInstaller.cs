namespace Vell.Framework.Presentation;

/// <summary>Binds a single copy of a template by its ID. The copy is created when it is first resolved.</summary>
public sealed class SingletonTemplateInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    [Authored] public string Id = "";

    public override void InstallBindings() =>
        Container.Bind<SceneObject>().Id(Id).ToMethod(context => context.Container.Instantiator.Copy(Template)).Single();
}

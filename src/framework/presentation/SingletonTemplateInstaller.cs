namespace Vell.Framework.Presentation;

/// <summary>Offers one copy of a template to all who ask for it by its id. It is made for the first.</summary>
public sealed class SingletonTemplateInstaller : InstallerComponent
{
    [Authored] public SceneObject Template = null!;
    [Authored] public string Id = "";

    public override void InstallBindings() =>
        Container.Bind<SceneObject>().Id(Id).ToMethod(context => context.Container.Instantiator.Copy(Template)).Single();
}

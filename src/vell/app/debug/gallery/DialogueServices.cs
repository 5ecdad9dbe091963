using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Dialogue;

namespace Vell.App.Debug;

/// <summary>Creates a dialogue box with its services, for scenes that have none.</summary>
public static class DialogueServices
{
    /// <summary>The dialogue box becomes a child of the given parent and is destroyed with the returned container.</summary>
    public static Container Install(Container services, Transform parent) => services.CreateSubContainer(container =>
    {
        container.Bind<LocalizedDialogGenerator>().ToMethod(injection => new(injection.Container.Resolve<LocalizationService>())).Single();
        var installer = new SceneObject("Dialogue").Add<VellDialogSystemInstaller>();
        (installer.Template, installer.layerSortOrder) = (World.Current.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 5);
        container.Install(installer);
    }, parent);
}

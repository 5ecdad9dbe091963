using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Dialogue;

namespace Vell.App.Debug;

/// <summary>A dialogue box with its services, for scenes without one.</summary>
public static class DialogueScene
{
    /// <summary>The box hangs below the given parent and goes with the answered container.</summary>
    public static Container Install(Container services, Transform parent) => services.CreateSubContainer(container =>
    {
        container.Bind<LocalizedDialogGenerator>().ToMethod(injection => new(injection.Container.Resolve<LocalizationService>())).Single();
        var installer = new SceneObject("Dialogue").Add<VellDialogSystemInstaller>();
        (installer.Template, installer.layerSortOrder) = (World.Current.Resources.Load<SceneObject>(DialogBoxTemplate.Path), 5);
        container.Install(installer);
    }, parent);
}

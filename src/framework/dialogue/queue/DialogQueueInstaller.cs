namespace Kestra.Vantrel.Dialog;

/// <summary>Puts a queue on a dialogue box, with all parts of the box as its listeners.</summary>
public sealed class DialogQueueInstaller : InstallerComponent
{
    public override void InstallBindings()
    {
        Container.Bind<DialogQueue>().ToNewComponentOn(Object).Single();
        BindListeners<IDisplayDialogListener>();
        BindListeners<IAdvanceToEndOfDialogListener>();
        BindListeners<IDismissDialogListener>();
    }

    void BindListeners<T>() where T : class => Container.Bind<List<T>>().ToMethod(_ => Object.GetAllInChildren<T>(includeInactive: true)).Single();
}

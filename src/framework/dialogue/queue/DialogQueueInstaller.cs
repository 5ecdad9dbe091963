namespace Kestra.Vantrel.Dialog;

/// <summary>Adds a queue to a dialogue box. All parts of the box are its listeners.</summary>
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

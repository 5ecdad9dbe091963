namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Binds what <see cref="DialogQueueLocalizationTest"/> needs besides the dialogue box.</summary>
public sealed class DialogQueueExample2Installer : InstallerComponent
{
    public override void InstallBindings() => Container.Bind<LocalizedDialogGenerator>().Single();
}

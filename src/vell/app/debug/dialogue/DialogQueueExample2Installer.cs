namespace Kestra.Vantrel.Dialog.Test;

/// <summary>What <see cref="DialogQueueLocalizationTest"/> needs beside the box.</summary>
public sealed class DialogQueueExample2Installer : InstallerComponent
{
    public override void InstallBindings() => Container.Bind<LocalizedDialogGenerator>().Single();
}

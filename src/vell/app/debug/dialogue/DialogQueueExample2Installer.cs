namespace Kestra.Vantrel.Dialog.Test;

/// <summary>Binds the generator that creates dialogue lines from the game's texts. The installers of the dialogue boxes don't bind it themselves.</summary>
public sealed class DialogQueueExample2Installer : InstallerComponent
{
    public override void InstallBindings() => Container.Bind<LocalizedDialogGenerator>().Single();
}

namespace Vell.Game.Rewards;

/// <summary>Binds the pool of buttons for the gift inbox, which are copies of the one in its template.</summary>
public sealed class GiftInboxPanelInstaller : InstallerComponent
{
    [Authored] public GiftInboxPanelClaimButton ButtonTemplate = null!;
    [Authored] public Transform ButtonParent = null!;

    public override void InstallBindings()
    {
        ButtonTemplate.Object.SetActive(false);
        Container.BindPool<GiftInboxPanelClaimButton.Pool>().ToComponentOfTemplate(ButtonTemplate.Object).Under(ButtonParent).Size(5).Eager();
    }
}

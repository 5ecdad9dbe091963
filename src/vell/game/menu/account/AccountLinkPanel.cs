namespace Vell.Game.Menu;

/// <summary>Lets the player log in to an account from another device, which replaces this device's account.</summary>
public sealed class AccountLinkPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/AccountLinkPanel";

    [Authored] public AccountLogin login = null!;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        login.Clear();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        login.Clear();
    }

    public sealed class Factory(DepthPanelServices services) : Factory<AccountLinkPanel>(services, Template)
    {
        public AccountLinkPanel Create(Action onClose) => Open(onClose);
    }
}

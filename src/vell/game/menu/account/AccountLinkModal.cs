namespace Vell.Game.Menu;

/// <summary>The content of <see cref="AccountLinkPanel"/> in a window, for the star map, which has no tabs.</summary>
public sealed class AccountLinkModal : MenuModal
{
    internal const string Template = "Prefabs/UI/AccountLinkModal";

    [Authored] public AccountLogin login = null!;

    protected override void Dismiss() => CloseModal();

    protected override void OnBeginOpenModal(PanelActivationContext context)
    {
        base.OnBeginOpenModal(context);
        login.Clear();
    }

    protected override void OnFinishCloseModal(PanelDeactivationContext context)
    {
        base.OnFinishCloseModal(context);
        login.Clear();
    }
}

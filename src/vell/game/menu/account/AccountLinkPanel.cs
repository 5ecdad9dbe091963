using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Brings an account from another device, in place of this one's.</summary>
public sealed class AccountLinkPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/AccountLinkPanel";

    [Authored] public AccountLogin login = null!;

    [Inject] readonly PoolingService pool = null!;

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        login.Clear();
    }

    protected override void CleanPanel()
    {
        base.CleanPanel();
        login.Clear();
        pool.Release(this);
    }

    public sealed class Factory(
        Instantiator instantiator, PoolingService pool, Transform poolRoot, CameraDepthSorter depthManager, BackButton.Factory backButtonFactory,
        IPanelNavigationController navController)
        : Factory<AccountLinkPanel>(instantiator, pool, poolRoot, Template, depthManager, backButtonFactory, navController)
    {
        public AccountLinkPanel Create(Action onClose) => Open(onClose);
    }
}

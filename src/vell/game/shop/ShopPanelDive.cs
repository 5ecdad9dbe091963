using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>The shop as a screen in front of the current one.</summary>
public sealed class ShopPanelDive : DepthPanel, IPanelCancelResponder, IFactory<IVantrelWrapper>
{
    /// <param name="GoBack">Called when the player leaves the shop.</param>
    public sealed record Config(Action GoBack, ShopEntranceConfiguration? EntranceConfiguration);

    [Inject] readonly Config cfg = null!;
    [Inject] readonly IHudService hud = null!;
    [Inject] readonly BackButton.Factory backButtonFactory = null!;
    [Inject] readonly IPanelNavigationController navigation = null!;
    [Inject] readonly CameraDepthSorter depthManager = null!;

    IDestructibleLens? hudHoldLens;
    BackButton? panelBackButton;

    /// <summary>Returns the payload that tells the shop's list on which screen it is.</summary>
    public IVantrelWrapper Create() => new BasicActionResponse<ShopPanelProperties>(
        new(panelBackButton ?? throw new InvalidOperationException("The shop is not open yet"), this));

    public void OnCancel() => cfg.GoBack();

    protected override void BeforeActivation(PanelActivationContext context)
    {
        if (panelBackButton == null)
        {
            // In front of all other screens, but not of what always stays in front, such as the pointing finger.
            Object.Get<CameraDepthSorterCanvas>()!.Layer = depthManager.GetCurrentMaxLayer(overrideLayerable: false) + 1;
            panelBackButton = backButtonFactory.Create(cfg.GoBack, navigation.GetHighlight());
        }
        hudHoldLens ??= hud.RequestDisableHudNavigation();
        base.BeforeActivation(context);
    }

    protected override void BeforeInactivation(PanelDeactivationContext context)
    {
        // Only if the shop is closed for good. An offer in front of it mustn't lead to a second back button when the shop returns.
        if (context.ShouldCleanUp)
        {
            LensUtilities.FlushLens(ref hudHoldLens);
            panelBackButton = null;
        }
        base.BeforeInactivation(context);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        LensUtilities.FlushLens(ref hudHoldLens);
    }

    public sealed class Factory : Factory<Config, ShopPanelDive>;
}

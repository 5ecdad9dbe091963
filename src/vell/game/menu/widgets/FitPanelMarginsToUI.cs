/*
 * Sets the top padding of a layout each time before its panel is activated, from the HUD's height
 * plus the basic margin.
 */
namespace Vell.Game.Menu;

/// <summary>Makes a panel's content begin below the game HUD.</summary>
public sealed class FitPanelMarginsToUI : Component, IPanelLifetimeListener
{
    [Authored] public LayoutGroup ContentLayout = null!;

    public void BeforeActivation(PanelActivationContext context)
    {
        float top = UserInterfaceConstants.GameHUDTopMargin + MathF.Abs(UserInterfaceConstants.BasicMargins.Y);
        // Only the top changes; the other sides keep their authored padding.
        ContentLayout.Padding = ContentLayout.Padding with { Top = MathF.Round(top) };
    }

    public void AfterActivation(PanelActivationContext context) { }
    public void BeforeInactivation(PanelDeactivationContext context) { }
    public void AfterInactivation(PanelDeactivationContext context) { }
}

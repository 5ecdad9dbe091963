using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>The screens that lie in front of one another, and how fast they come and go.</summary>
public interface IPanelNavigationController
{
    float GetPanelAnimationRate();

    /// <summary>Every screen is pushed before it arrives; only <see cref="PopPanel"/> takes it away again.</summary>
    void PushDepthPanel(IDepthPanel thisPanel);

    /// <summary>Cancels the foremost screen.</summary>
    void PopPanel();

    /// <summary>Whether the tutorial points at the back button of the screen pushed last; null: no.</summary>
    IDiscernibleValue<bool>? GetHighlight();

    /// <summary>Has panels come and go faster or slower while the lens lives.</summary>
    AnimationSpeedLens RequestLens(int priority, float speedMultiplier);
}

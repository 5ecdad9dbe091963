using Kestra.Vantrel.Util;

namespace Vell.Game.Menu;

/// <summary>Manages the screens that lie in front of one another, and the speed of their transitions.</summary>
public interface IPanelNavigationController
{
    float GetPanelAnimationRate();

    /// <summary>Must be called for every screen before it appears. Only <see cref="PopPanel"/> removes it again.</summary>
    void PushDepthPanel(IDepthPanel panel);

    /// <summary>Removes the foremost screen from the stack and cancels it.</summary>
    void PopPanel();

    /// <summary>Whether the tutorial points at the back button of the screen that was pushed last. Null if it doesn't.</summary>
    IDiscernibleValue<bool>? GetHighlight();

    /// <summary>Changes the speed of panels' transitions until the lens is finished.</summary>
    AnimationSpeedLens RequestLens(int priority, float speedMultiplier);
}

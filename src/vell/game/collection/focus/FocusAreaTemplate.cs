using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Template of the focus area: a strip at the lower edge of the selection panel that slides in when an element is selected.</summary>
static class FocusAreaTemplate
{
    /// <summary>The list keeps this height free below its last row.</summary>
    public const int Height = 486;

    /// <summary>The list's rows fade out above the background, which begins this far below the area's upper edge.</summary>
    const float BackgroundTop = 42;

    const float SlideTime = .2f;

    static readonly Color backgroundColor = Palette.ConsoleBottom;

    static readonly StateMachine states = new StateMachine("Focus area")
        .Bool("Active")
        .State("Away", new Clip(1).Show("Content", (0, 0)))
        .State("Comes", new Clip(SlideTime).Show("Content", (0, 1)).Move("Content", (0, new Vector2(0, -Height)), (SlideTime, Vector2.Zero, Ease.Out)))
        .State(FocusComp.ShownState, new Clip(1).Show("Content", (0, 1)).Move("Content", (0, Vector2.Zero)))
        .State("Leaves", new Clip(SlideTime).Show("Content", (0, 1)).Move("Content", (0, Vector2.Zero), (SlideTime, new Vector2(0, -Height), Ease.In)))
        .Transition("Away", "Comes", duration: 0, Condition.True("Active"))
        .Transition("Comes", FocusComp.ShownState, duration: 0, Condition.Played())
        .Transition(FocusComp.ShownState, "Leaves", duration: 0, Condition.False("Active"))
        .Transition("Leaves", "Away", duration: 0, Condition.Played());

    public static FocusComp FocusArea(this TemplateNode safeArea)
    {
        var area = safeArea.Child("Focus").Strip(Anchor.Bottom, Height);
        var content = area.Child("Content").Fill();
        content.FadeRowsAbove(backgroundColor, BackgroundTop);
        var background = content.Child("Night").Fill(0, BackgroundTop);
        background.Flat(backgroundColor);
        background.ExtendToBottom(backgroundColor);
        var panel = content.Child("Panel").Fill(20, 0, 20, 20).Panel();
        var left = panel.Child("Left").Strip(Anchor.Top, 260);
        var animator = area.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (states, true));
        return area.Add<FocusComp>(focus =>
        {
            (focus.SecondaryFocusAreaLeft, focus.animator) = (left.UIRect, animator);
            panel.FocusButtons(focus);
        });
    }
}

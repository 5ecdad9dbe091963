using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>Template of the focus area: a strip at the lower edge of the selection panel that slides in when an element is selected.</summary>
static class FocusAreaTemplate
{
    /// <summary>The list keeps this height free below its last row.</summary>
    public const int Height = 486;

    const float Time = .2f;

    static readonly Color ground = Palette.ConsoleBottom;

    static readonly StateMachine machine = new StateMachine("Focus area")
        .Bool("Active")
        .State("Away", new Clip(1).Show("Content", (0, 0)))
        .State("Comes", new Clip(Time).Show("Content", (0, 1)).Move("Content", (0, new Vector2(0, -Height)), (Time, Vector2.Zero, Ease.Out)))
        .State(FocusComp.Shown, new Clip(1).Show("Content", (0, 1)).Move("Content", (0, Vector2.Zero)))
        .State("Leaves", new Clip(Time).Show("Content", (0, 1)).Move("Content", (0, Vector2.Zero), (Time, new Vector2(0, -Height), Ease.In)))
        .Transition("Away", "Comes", 0, Condition.True("Active"))
        .Transition("Comes", FocusComp.Shown, 0, Condition.Played())
        .Transition(FocusComp.Shown, "Leaves", 0, Condition.False("Active"))
        .Transition("Leaves", "Away", 0, Condition.Played());

    public static FocusComp FocusArea(this TemplateNode safe)
    {
        var area = safe.Child("Focus").Strip(Anchor.Bottom, Height);
        var content = area.Child("Content").Fill();
        content.FadeRowsAbove(ground, 42);
        var background = content.Child("Night").Fill(0, 42);
        background.Flat(ground);
        background.ExtendToBottom(ground);
        var panel = content.Child("Panel").Fill(20, 0, 20, 20).Panel();
        var left = panel.Child("Left").Strip(Anchor.Top, 260);
        var animator = area.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        return area.Add<FocusComp>(focus =>
        {
            (focus.SecondaryFocusAreaLeft, focus.animator) = (left.UIRect, animator);
            panel.FocusButtons(focus);
        });
    }
}

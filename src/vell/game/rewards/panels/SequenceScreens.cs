namespace Vell.Game.Rewards;

/// <summary>What all screens in a row have in common to look at: how they come, leave and make room.</summary>
static class SequenceScreens
{
    const string Content = "Content";
    const float In = .28f, Out = .16f;

    static readonly StateMachine machine = new StateMachine("Sequence panel")
        .Bool(SequencePanel.IsShown).Bool(SequencePanel.IsHidden).Bool(SequencePanel.IsFinal)
        .State(SequencePanel.Away, new Clip(1).Show(Content, (0, 0)))
        .State("Enters", new Clip(In).Show(Content, (0, 1)).Fade(Content, (0, 0), (In, 1)).Scale(Content, (0, 1.06f), (In, 1, Ease.Out)))
        .State(SequencePanel.Shown, new Clip(1).Show(Content, (0, 1)).Fade(Content, (0, 1)).Scale(Content, (0, 1)))
        .State("Leaves", new Clip(Out).Show(Content, (0, 1)).Fade(Content, (0, 1), (Out, 0)).Scale(Content, (0, 1), (Out, 1.06f, Ease.In)))
        .Transition(SequencePanel.Away, "Enters", 0, Condition.True(SequencePanel.IsShown))
        .Transition("Enters", "Leaves", 0, Condition.False(SequencePanel.IsShown))
        .Transition("Enters", SequencePanel.Shown, 0, Condition.Played())
        .Transition(SequencePanel.Shown, "Leaves", 0, Condition.False(SequencePanel.IsShown))
        .Transition("Leaves", "Enters", 0, Condition.True(SequencePanel.IsShown))
        .Transition("Leaves", SequencePanel.Away, 0, Condition.Played())
        .NextLayer()
        .State("Here", new Clip(1).Move(Content, (0, 0)))
        .State("Aside", new Clip(1).Move(Content, (0, new Vector2(0, -2400))))
        .Transition("Here", "Aside", .3f, Condition.True(SequencePanel.IsHidden))
        .Transition("Aside", "Here", .3f, Condition.False(SequencePanel.IsHidden));

    /// <summary>Makes the object such a screen, below the player's currencies; <paramref name="content"/> is still empty.</summary>
    public static T SequenceScreen<T>(this TemplateNode node, out TemplateNode content) where T : SequencePanel, new()
    {
        node.Canvas(order: 280);
        node.Add<CameraDepthSorterCanvas>();
        var group = node.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        content = node.Child(Content, active: false).Fill();
        content.Add<CanvasGroup>();
        content.Add<TouchArea>();
        return node.Add<T>(panel => (panel.PanelAnimator, panel.interactionGroup) = (animator, group));
    }
}

namespace Vell.Game.Menu;

/// <summary>
/// Builds full screens. The currencies stay at the top and the foot at the lower edge, while the body between them adapts to the height of the screen.
/// Tabs end above their tray.
/// </summary>
public static class KitScreens
{
    const string Content = "Content";
    const float Top = 202, TrayTop = 1934, Time = .3f, Out = .16f;

    static readonly StateMachine tab = MakeTab(staysInSight: false), tabInSight = MakeTab(staysInSight: true);
    static readonly StateMachine depth = MakeDepth(staysInSight: false), depthInSight = MakeDepth(staysInSight: true);

    // A tab slides in from the side on which it lies in the tray. The tab that it replaces leaves on the other side.
    static StateMachine MakeTab(bool staysInSight) =>
        Machine("Tab", NavigablePanel.Here, NavigablePanel.Away, "NavigablePanelTransitionDownIn", "NavigablePanelSequenceStart", staysInSight)
        .Int(NavigablePanel.Side)
        .State("FromLeft", Slide(-1125, 0)).State("FromRight", Slide(1125, 0)).State("ToLeft", Slide(0, -1125)).State("ToRight", Slide(0, 1125))
        .Transition(NavigablePanel.Away, "FromRight", 0, Condition.True(MenuPanel.IsShown), Condition.Above(NavigablePanel.Side, 0))
        .Transition(NavigablePanel.Away, "FromLeft", 0, Condition.True(MenuPanel.IsShown))
        .Transition("FromLeft", NavigablePanel.Here, 0, Condition.Played())
        .Transition("FromRight", NavigablePanel.Here, 0, Condition.Played())
        .Transition(NavigablePanel.Here, "ToRight", 0, Condition.False(MenuPanel.IsShown), Condition.Above(NavigablePanel.Side, 0))
        .Transition(NavigablePanel.Here, "ToLeft", 0, Condition.False(MenuPanel.IsShown))
        .Transition("ToLeft", NavigablePanel.Away, 0, Condition.Played())
        .Transition("ToRight", NavigablePanel.Away, 0, Condition.Played());

    static StateMachine MakeDepth(bool staysInSight) =>
        Machine("Depth panel", "InfoPanelActive", "InfoPanelInactive", "InfoPanelTransitionUpIn", "InfoPanelSequenceIn", staysInSight)
        .State("Comes", Slide(1125, 0)).State("Leaves", Slide(0, 1125))
        .Transition("InfoPanelInactive", "Comes", 0, Condition.True(MenuPanel.IsShown))
        .Transition("Comes", "Leaves", .05f, Condition.False(MenuPanel.IsShown))
        .Transition("Comes", "InfoPanelActive", 0, Condition.Played())
        .Transition("InfoPanelActive", "Leaves", 0, Condition.False(MenuPanel.IsShown))
        .Transition("Leaves", "InfoPanelInactive", 0, Condition.Played());

    /// <summary>Makes the object a tab of the menu.</summary>
    /// <param name="staysInSight">Whether the tab stays visible behind other screens, because these are windows that only darken it.</param>
    public static T Tab<T>(this TemplateNode node, out TemplateNode body, bool staysInSight = false) where T : NavigablePanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? tabInSight : tab, [NavigablePanel.Here, NavigablePanel.Away, "NavigablePanelTransitionDownIn", "NavigablePanelSequenceStart"], out var content);
        content.Object.SetActive(false);
        content.Add<NavTrayOverrideConfig>(tray => (tray.Priority, tray.ShowTray, tray.IsInteractable) = (1, true, true));
        (panel.AnimationHandle, panel.StaysInSight) = (content.Object, staysInSight);
        body = content.Child("Safe").KeepInSafeArea().Child("Body").StretchingArea(0, Top, ScreenInfo.CanvasWidth, TrayTop - Top);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>Makes the object a screen in front of others. <see cref="ScreenTitle"/> adds its title.</summary>
    /// <param name="foot">The height that stays free below the body, for what is attached to the lower edge of the screen.</param>
    /// <param name="staysInSight">Whether the screen stays visible behind others, because these are windows that only darken it.</param>
    public static T DepthScreen<T>(
        this TemplateNode node, out TemplateNode safe, out TemplateNode body, float foot = 0, bool staysInSight = false) where T : DepthPanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? depthInSight : depth, ["InfoPanelActive", "InfoPanelInactive", "InfoPanelTransitionUpIn", "InfoPanelSequenceIn"], out var content);
        content.Add<NavTrayOverrideConfig>(tray => tray.Priority = 2);
        safe = content.Child("Safe").KeepInSafeArea();
        body = safe.Child("Body").StretchingArea(0, 380, ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight - 380 - foot);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>Adds the title of a screen in front of others, beside its back button.</summary>
    public static TemplateNode ScreenTitle(this TemplateNode safe, UIText title, UIText? subtitle = null) =>
        safe.Child("Title").Strip(Anchor.Top, 152, -206, 232, 233).TitlePanel(title, subtitle);

    /// <summary>Fills the body with a scrollable column.</summary>
    /// <param name="above">The space between the body's edge and the first row.</param>
    public static TemplateNode ScrollBody(this TemplateNode body, float spacing, int above = 30, int below = 40) =>
        body.ScrollColumn(spacing, new(0, above, 0, below));

    static T Screen<T>(this TemplateNode node, StateMachine machine, string[] states, out TemplateNode content) where T : MenuPanel, new()
    {
        node.Canvas(ScreenLayer.Screens);
        node.Add<CameraDepthSorterCanvas>();
        var group = node.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        content = node.Child(Content).Fill();
        content.Add<CanvasGroup>();
        return node.Add<T>(panel =>
        {
            (panel.PanelAnimator, panel.interactionGroup) = (animator, group);
            (panel.ActiveStateName, panel.InactiveStateName, panel.DivingStateName, panel.SequenceStateName) = (states[0], states[1], states[2], states[3]);
        });
    }

    /// <summary>Creates the states that all screens share: they make way for a screen in front of them, and fade out for a reward.</summary>
    static StateMachine Machine(string name, string activeState, string inactiveState, string coveredState, string hiddenState, bool staysInSight) => new StateMachine(name)
        .Bool(MenuPanel.IsShown).Bool(MenuPanel.IsDived).Bool(MenuPanel.IsInSequence)
        .State(inactiveState, new Clip(1).Move(Content, (0, new Vector2(ScreenInfo.CanvasWidth * 2, 0))).Fade(Content, (0, 1)))
        .State(activeState, new Clip(1).Move(Content, (0, 0)).Fade(Content, (0, 1)))
        .State(coveredState, staysInSight ? Stay() : new Clip(Time).Move(Content, (0, Vector2.Zero), (Time, new Vector2(-169, 0), Ease.Out)).Fade(Content, (0, 1), (Time * .7f, 0)))
        .State("Returns", staysInSight ? Stay() : new Clip(Time).Move(Content, (0, new Vector2(-169, 0)), (Time, Vector2.Zero, Ease.Out)).Fade(Content, (0, 0), (Time * .7f, 1)))
        .State(hiddenState, new Clip(Out).Fade(Content, (0, 1), (Out, 0)))
        .State("ComesBack", new Clip(Out).Fade(Content, (0, 0), (Out, 1)))
        .Transition(activeState, coveredState, 0, Condition.True(MenuPanel.IsDived))
        .Transition(coveredState, "Returns", 0, Condition.False(MenuPanel.IsDived))
        .Transition("Returns", activeState, 0, Condition.Played())
        .Transition(activeState, hiddenState, 0, Condition.True(MenuPanel.IsInSequence))
        .Transition(coveredState, hiddenState, 0, Condition.True(MenuPanel.IsInSequence))
        .Transition(hiddenState, "ComesBack", 0, Condition.False(MenuPanel.IsInSequence))
        .Transition("ComesBack", activeState, 0, Condition.Played());

    static Clip Stay() => new Clip(Time).Move(Content, (0, 0)).Fade(Content, (0, 1));

    static Clip Slide(float from, float to) =>
        new Clip(Time).Move(Content, (0, new Vector2(from, 0)), (Time, new Vector2(to, 0), Ease.Out)).Fade(Content, (0, 1));
}

namespace Vell.Game.Menu;

/// <summary>
/// Builds full screens. The currencies stay at the top and the foot at the lower edge, while the body between them adapts to the height of the screen.
/// Tabs end above their tray.
/// </summary>
public static class KitScreens
{
    const string Content = "Content";
    const float TabBodyTop = 202, DepthBodyTop = 380, TrayTop = 1934, SlideTime = .3f, FadeTime = .16f;

    /// <summary>How far a screen moves to the left while another one lies in front of it.</summary>
    const float CoveredShift = 169;

    static readonly StateMachine tabStates = CreateTabStates(staysInSight: false), tabStatesInSight = CreateTabStates(staysInSight: true);
    static readonly StateMachine depthStates = CreateDepthStates(staysInSight: false), depthStatesInSight = CreateDepthStates(staysInSight: true);

    // A tab slides in from the side on which it lies in the tray. The tab that it replaces leaves on the other side.
    static StateMachine CreateTabStates(bool staysInSight) =>
        CreateStates("Tab", NavigablePanel.ShownState, NavigablePanel.HiddenState, "NavigablePanelTransitionDownIn", "NavigablePanelSequenceStart", staysInSight)
        .Int(NavigablePanel.SideParameter)
        .State("FromLeft", Slide(-ScreenInfo.CanvasWidth, 0)).State("FromRight", Slide(ScreenInfo.CanvasWidth, 0))
        .State("ToLeft", Slide(0, -ScreenInfo.CanvasWidth)).State("ToRight", Slide(0, ScreenInfo.CanvasWidth))
        .Transition(NavigablePanel.HiddenState, "FromRight", duration: 0, Condition.True(MenuPanel.IsShown), Condition.Above(NavigablePanel.SideParameter, 0))
        .Transition(NavigablePanel.HiddenState, "FromLeft", duration: 0, Condition.True(MenuPanel.IsShown))
        .Transition("FromLeft", NavigablePanel.ShownState, duration: 0, Condition.Played())
        .Transition("FromRight", NavigablePanel.ShownState, duration: 0, Condition.Played())
        .Transition(NavigablePanel.ShownState, "ToRight", duration: 0, Condition.False(MenuPanel.IsShown), Condition.Above(NavigablePanel.SideParameter, 0))
        .Transition(NavigablePanel.ShownState, "ToLeft", duration: 0, Condition.False(MenuPanel.IsShown))
        .Transition("ToLeft", NavigablePanel.HiddenState, duration: 0, Condition.Played())
        .Transition("ToRight", NavigablePanel.HiddenState, duration: 0, Condition.Played());

    static StateMachine CreateDepthStates(bool staysInSight) =>
        CreateStates("Depth panel", "InfoPanelActive", "InfoPanelInactive", "InfoPanelTransitionUpIn", "InfoPanelSequenceIn", staysInSight)
        .State("Comes", Slide(ScreenInfo.CanvasWidth, 0)).State("Leaves", Slide(0, ScreenInfo.CanvasWidth))
        .Transition("InfoPanelInactive", "Comes", duration: 0, Condition.True(MenuPanel.IsShown))
        .Transition("Comes", "Leaves", .05f, Condition.False(MenuPanel.IsShown))
        .Transition("Comes", "InfoPanelActive", duration: 0, Condition.Played())
        .Transition("InfoPanelActive", "Leaves", duration: 0, Condition.False(MenuPanel.IsShown))
        .Transition("Leaves", "InfoPanelInactive", duration: 0, Condition.Played());

    /// <summary>Makes the object a tab of the menu.</summary>
    /// <param name="staysInSight">Whether the tab stays visible behind other screens, because these are windows that only darken it.</param>
    public static T Tab<T>(this TemplateNode node, out TemplateNode body, bool staysInSight = false) where T : NavigablePanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? tabStatesInSight : tabStates,
            [NavigablePanel.ShownState, NavigablePanel.HiddenState, "NavigablePanelTransitionDownIn", "NavigablePanelSequenceStart"], out var content);
        content.Object.SetActive(false);
        content.Add<NavTrayOverrideConfig>(tray => (tray.Priority, tray.ShowTray, tray.IsInteractable) = (1, true, true));
        (panel.AnimationHandle, panel.StaysInSight) = (content.Object, staysInSight);
        body = content.Child("Safe").KeepInSafeArea().Child("Body").StretchingArea(0, TabBodyTop, ScreenInfo.CanvasWidth, TrayTop - TabBodyTop);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>Makes the object a screen in front of others. <see cref="ScreenTitle"/> adds its title.</summary>
    /// <param name="foot">The height that stays free below the body, for what is attached to the lower edge of the screen.</param>
    /// <param name="staysInSight">Whether the screen stays visible behind others, because these are windows that only darken it.</param>
    public static T DepthScreen<T>(
        this TemplateNode node, out TemplateNode safeArea, out TemplateNode body, float foot = 0, bool staysInSight = false) where T : DepthPanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? depthStatesInSight : depthStates, ["InfoPanelActive", "InfoPanelInactive", "InfoPanelTransitionUpIn", "InfoPanelSequenceIn"], out var content);
        // Hides the tray.
        content.Add<NavTrayOverrideConfig>(tray => tray.Priority = 2);
        safeArea = content.Child("Safe").KeepInSafeArea();
        body = safeArea.Child("Body").StretchingArea(0, DepthBodyTop, ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight - DepthBodyTop - foot);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>Adds the title of a screen in front of others, beside its back button.</summary>
    public static TemplateNode ScreenTitle(this TemplateNode safeArea, UIText title, UIText? subtitle = null) =>
        safeArea.Child("Title").Strip(Anchor.Top, 152, -206, 232, 233).TitlePanel(title, subtitle);

    /// <summary>Fills the body with a scrollable column.</summary>
    /// <param name="above">The space between the body's edge and the first row.</param>
    public static TemplateNode ScrollBody(this TemplateNode body, float spacing, int above = 30, int below = 40) =>
        body.ScrollColumn(spacing, new(0, above, 0, below));

    /// <param name="states">The names of the active, inactive, covered and hidden state, in this order.</param>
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
    static StateMachine CreateStates(string name, string activeState, string inactiveState, string coveredState, string hiddenState, bool staysInSight) => new StateMachine(name)
        .Bool(MenuPanel.IsShown).Bool(MenuPanel.IsDived).Bool(MenuPanel.IsInSequence)
        .State(inactiveState, new Clip(1).Move(Content, (0, new Vector2(ScreenInfo.CanvasWidth * 2, 0))).Fade(Content, (0, 1)))
        .State(activeState, new Clip(1).Move(Content, (0, 0)).Fade(Content, (0, 1)))
        .State(coveredState, staysInSight ? Stay() : new Clip(SlideTime).Move(Content, (0, Vector2.Zero), (SlideTime, new Vector2(-CoveredShift, 0), Ease.Out))
            .Fade(Content, (0, 1), (SlideTime * .7f, 0)))
        .State("Returns", staysInSight ? Stay() : new Clip(SlideTime).Move(Content, (0, new Vector2(-CoveredShift, 0)), (SlideTime, Vector2.Zero, Ease.Out))
            .Fade(Content, (0, 0), (SlideTime * .7f, 1)))
        .State(hiddenState, new Clip(FadeTime).Fade(Content, (0, 1), (FadeTime, 0)))
        .State("ComesBack", new Clip(FadeTime).Fade(Content, (0, 0), (FadeTime, 1)))
        .Transition(activeState, coveredState, duration: 0, Condition.True(MenuPanel.IsDived))
        .Transition(coveredState, "Returns", duration: 0, Condition.False(MenuPanel.IsDived))
        .Transition("Returns", activeState, duration: 0, Condition.Played())
        .Transition(activeState, hiddenState, duration: 0, Condition.True(MenuPanel.IsInSequence))
        .Transition(coveredState, hiddenState, duration: 0, Condition.True(MenuPanel.IsInSequence))
        .Transition(hiddenState, "ComesBack", duration: 0, Condition.False(MenuPanel.IsInSequence))
        .Transition("ComesBack", activeState, duration: 0, Condition.Played());

    static Clip Stay() => new Clip(SlideTime).Move(Content, (0, 0)).Fade(Content, (0, 1));

    static Clip Slide(float from, float to) =>
        new Clip(SlideTime).Move(Content, (0, new Vector2(from, 0)), (SlideTime, new Vector2(to, 0), Ease.Out)).Fade(Content, (0, 1));
}

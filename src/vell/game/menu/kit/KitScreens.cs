namespace Vell.Game.Menu;

/// <summary>
/// Full screens: the currencies keep their place at the top, the body between them and the foot gives way on lower and higher screens, and the
/// foot hangs from the lower edge. Tabs end above their tray.
/// </summary>
public static class KitScreens
{
    const string Content = "Content";
    const float Top = 202, TrayTop = 1934, Time = .3f, Out = .16f;

    static readonly StateMachine tab = MakeTab(staysInSight: false), tabInSight = MakeTab(staysInSight: true);
    static readonly StateMachine depth = MakeDepth(staysInSight: false), depthInSight = MakeDepth(staysInSight: true);

    // Tabs come from where they lie in the tray, and leave to where the other one doesn't come from.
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
    /// <param name="staysInSight">What opens in front is a window that only darkens it.</param>
    public static T Tab<T>(this TemplateNode node, out TemplateNode body, bool staysInSight = false) where T : NavigablePanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? tabInSight : tab, [NavigablePanel.Here, NavigablePanel.Away, "NavigablePanelTransitionDownIn", "NavigablePanelSequenceStart"], out var content);
        content.Object.SetActive(false);
        content.Add<NavTrayOverrideConfig>(tray => (tray.Priority, tray.ShowTray, tray.IsInteractable) = (1, true, true));
        (panel.AnimationHandle, panel.StaysInSight) = (content.Object, staysInSight);
        body = content.Child("Safe").KeepInSafeArea().Child("Body").Area(0, Top, ScreenInfo.CanvasWidth, TrayTop - Top);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>Makes the object a screen in front of others; <see cref="ScreenTitle"/> names it.</summary>
    /// <param name="foot">What stays free below the body, for things that hang from the lower edge of the screen.</param>
    /// <param name="staysInSight">What opens in front is a window that only darkens it.</param>
    public static T DepthScreen<T>(
        this TemplateNode node, out TemplateNode safe, out TemplateNode body, float foot = 0, bool staysInSight = false) where T : DepthPanel, new()
    {
        var panel = node.Screen<T>(staysInSight ? depthInSight : depth, ["InfoPanelActive", "InfoPanelInactive", "InfoPanelTransitionUpIn", "InfoPanelSequenceIn"], out var content);
        content.Add<NavTrayOverrideConfig>(tray => tray.Priority = 2);
        safe = content.Child("Safe").KeepInSafeArea();
        body = safe.Child("Body").Area(0, 380, ScreenInfo.CanvasWidth, ScreenInfo.ReferenceHeight - 380 - foot);
        panel.MainPanel = body.UIRect;
        return panel;
    }

    /// <summary>The name of a screen in front of others, beside its back button.</summary>
    public static TemplateNode ScreenTitle(this TemplateNode safe, Words title, Words? subtitle = null) =>
        safe.Child("Title").Strip(Anchor.Top, 152, -206, 232, 233).TitlePanel(title, subtitle);

    /// <summary>Fills the body with something that may be longer than it: a column that can be scrolled.</summary>
    /// <param name="above">Between the body's edge and the first row.</param>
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

    /// <summary>What all have in common: how they make room for a screen in front of them, and for a reward.</summary>
    static StateMachine Machine(string name, string here, string away, string dived, string aside, bool staysInSight) => new StateMachine(name)
        .Bool(MenuPanel.IsShown).Bool(MenuPanel.IsDived).Bool(MenuPanel.IsAside)
        .State(away, new Clip(1).Move(Content, (0, new Vector2(ScreenInfo.CanvasWidth * 2, 0))).Fade(Content, (0, 1)))
        .State(here, new Clip(1).Move(Content, (0, 0)).Fade(Content, (0, 1)))
        .State(dived, staysInSight ? Stay() : new Clip(Time).Move(Content, (0, Vector2.Zero), (Time, new Vector2(-169, 0), Ease.Out)).Fade(Content, (0, 1), (Time * .7f, 0)))
        .State("Returns", staysInSight ? Stay() : new Clip(Time).Move(Content, (0, new Vector2(-169, 0)), (Time, Vector2.Zero, Ease.Out)).Fade(Content, (0, 0), (Time * .7f, 1)))
        .State(aside, new Clip(Out).Fade(Content, (0, 1), (Out, 0)))
        .State("ComesBack", new Clip(Out).Fade(Content, (0, 0), (Out, 1)))
        .Transition(here, dived, 0, Condition.True(MenuPanel.IsDived))
        .Transition(dived, "Returns", 0, Condition.False(MenuPanel.IsDived))
        .Transition("Returns", here, 0, Condition.Played())
        .Transition(here, aside, 0, Condition.True(MenuPanel.IsAside))
        .Transition(dived, aside, 0, Condition.True(MenuPanel.IsAside))
        .Transition(aside, "ComesBack", 0, Condition.False(MenuPanel.IsAside))
        .Transition("ComesBack", here, 0, Condition.Played());

    static Clip Stay() => new Clip(Time).Move(Content, (0, 0)).Fade(Content, (0, 1));

    static Clip Slide(float from, float to) =>
        new Clip(Time).Move(Content, (0, new Vector2(from, 0)), (Time, new Vector2(to, 0), Ease.Out)).Fade(Content, (0, 1));
}

/*
 * Builds the loading screen and the three state machines that animate it: one fades and zooms the
 * whole panel, one drives the bar and fades the information, and one turns the planet. The clips
 * find their targets by the names of the nodes, so renaming a child means changing the paths too.
 * LoadingPanel sits on the root and receives the first two animators and the labels; the planet's
 * animator runs on its own.
 */
using Vell.App;

namespace Vell.Game.Menu;

/// <summary>Template of the loading screen: Vell and two aliens run across a small planet, with the message and the progress below.</summary>
static class LoadingPanelTemplate
{
    public const string Path = "Prefabs/UI/LoadingPanel";

    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine panelStates = new StateMachine("Loading panel")
        .Bool(LoadingPanel.IsShown)
        .State(LoadingPanel.HiddenState, new Clip(1).Show("Screen", (0, 0)).Fade("Screen/Canvas", (0, 0)).Scale("Screen/Canvas/Content", (0, 3.2f)))
        .State(LoadingPanel.ShownState, new Clip(1).ShowThroughout("Screen").Fade("Screen/Canvas", (0, 1)).Scale("Screen/Canvas/Content", (0, 1)))
        .Transition(LoadingPanel.HiddenState, LoadingPanel.ShownState, .25f, Condition.True(LoadingPanel.IsShown))
        .Transition(LoadingPanel.ShownState, LoadingPanel.HiddenState, .4f, Condition.False(LoadingPanel.IsShown));

    /// <summary>
    /// The first layer never advances by itself, as its speed is 0. LoadingPanel sets its time,
    /// which becomes the bar's value: .35 seconds of the one-second clip give .35. The key at 0
    /// hides the bar and the one at .01 shows it, so there is no empty bar. The second layer fades
    /// the object that carries the animator.
    /// </summary>
    static readonly StateMachine informationStates = new StateMachine("Loading information")
        .Bool(LoadingPanel.ShowsInformation)
        .State(LoadingPanel.BarState, new Clip(1).Show("Bar", (0, 0), (.01f, 1), (1, 1))
            .Set<Bar>("Bar", static (bar, value) => bar.Value = value, (0, 0), (1, 1, Ease.Linear)), speed: 0)
        .NextLayer()
        .State(LoadingPanel.InformationHiddenState, new Clip(1).Fade("", (0, 0)))
        .State(LoadingPanel.InformationShownState, new Clip(1).Fade("", (0, 1)))
        .Transition(LoadingPanel.InformationHiddenState, LoadingPanel.InformationShownState, .3f, Condition.True(LoadingPanel.ShowsInformation))
        .Transition(LoadingPanel.InformationShownState, LoadingPanel.InformationHiddenState, .3f, Condition.False(LoadingPanel.ShowsInformation));

    /// <summary>
    /// Linear over the full circle, so the planet turns evenly, and the jump from 360 back to 0
    /// degrees can't be seen.
    /// </summary>
    static readonly StateMachine planetStates = new StateMachine("Planet").State("Turns", new Clip(18, loops: true).Turn("", (0, 0), (18, 360, Ease.Linear)));

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        // Only this child starts inactive. The root with the animator stays active, so that the
        // animator can show the screen.
        var screen = node.Child("Screen", active: false);
        var canvas = screen.CanvasOverAll(ScreenLayer.Loading);
        // The panel's states fade this group, and the touch area beside it catches touches on the
        // whole canvas while the screen is shown.
        canvas.Add<CanvasGroup>();
        canvas.Add<TouchArea>();
        var content = canvas.Child("Content").Fill();
        // As it disappears, the screen zooms into the relic on the logo's first letter.
        content.UIRect.Pivot = new(350 / ScreenInfo.CanvasWidth, 1 - 410 / ScreenInfo.ReferenceHeight);
        // Lies outside the safe area, unlike the rest of the content, so that the sky also fills
        // the margins of the screen.
        content.Child("Sky").Sky();
        var safeArea = content.Child("Safe").KeepInSafeArea();
        safeArea.Child("Rays").At(-240, -260, 1600, 1600).Picture("kit/fx/rays").Color = new(1, 1, 1, .5f);
        safeArea.Child("Glow").At(60, -30, 1000, 1000).Picture("kit/fx/glow_amber").Color = new(1, 1, 1, .6f);
        safeArea.Child("Logo").At(152, 248, 820, 464).Picture("kit/logo");
        AddGround(safeArea.Child("Ground").At(0, 1095, 1125, 1107));
        AddTip(safeArea.Child("Tip").At(82, 2060, 960, 92));
        var (message, percent, bar) = AddInformation(safeArea.Child("Information").At(0, 1860, 1125, 190));

        // Unscaled time keeps the fade going when the game's time is slowed or stopped.
        var panelAnimator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (panelStates, true));
        node.Add<LoadingPanel>(loading =>
            (loading.PanelAnimator, loading.LoadingAnimator, loading.LoadingMessage, loading.percent) = (panelAnimator, bar, message, percent));
    }

    static void AddGround(TemplateNode ground)
    {
        var planetNode = ground.Child("Planet").At(-338, 1095, 1800, 1800);
        planetNode.Picture("kit/frames/planetoid");
        // The runners are siblings of the planet, not children, so they stay in place while it
        // turns beneath them.
        planetNode.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (planetStates, true));
        AddRunner(ground, "lumbell", 27.5f, 704, .7f, 182);
        AddRunner(ground, "quillix", 8.5f, 674, .8f, 208);
        AddRunner(ground, "vell", -15, 674, 1.04f, 270);
    }

    /// <summary>Adds a runner on the planet's edge, rotated about the planet's centre. The height is measured from that centre.</summary>
    static void AddRunner(TemplateNode ground, string name, float angle, float height, float scale, float shadowWidth)
    {
        // This is the planet's centre: -338 + 1800 / 2 = 562 and 1095 + 1800 / 2 = 1995. If the
        // planet is moved or resized, this point has to follow. Turning the node moves the shadow
        // and figure around the centre and tilts them to match the ground.
        var runner = ground.Child(name).At(562, 1995, 0, 0);
        runner.Transform.LocalEulerAngles = new(0, 0, angle);
        // The shadow has the same distance from the centre for all runners, while the height of
        // each figure is passed in.
        runner.Child("Shadow").Rect(Anchor.Center, 0, 683, shadowWidth, 62).Picture("kit/fx/shadow", keepsShape: false);
        runner.Child("Figure").Rect(Anchor.Center, 0, height).Add<SkeletonGraphic>(figure =>
            (figure.Data, figure.Scale, figure.FirstAnimation) = (runner.Resources.Load<SkeletonData>("fighters/" + name), scale, "run"));
    }

    static void AddTip(TemplateNode node)
    {
        // Starts empty and is handed to LoadingTip.
        var text = node.Paragraph("", TextStyles.OnPicture with { Size = 38, Fill = Color.White });
        node.Add<LoadingTip>(tip => tip.text = text);
    }

    static (Label Message, Label Percent, Animator Animator) AddInformation(TemplateNode node)
    {
        // The information's fade has an empty path and thus acts on this object, so the group must
        // be on the same node as the animator.
        node.Add<CanvasGroup>();
        var message = node.Child("Message").At(82, 1864, 960, 70).Text("", TextStyles.OnPicture with { Size = 44, Fill = Color.White });
        var bar = node.Child("Bar").At(152, 1944, 820, 92);
        bar.Bar(KitPanels.BarColor.Player, 0);
        // A child of the bar, so the number is hidden together with it at a progress of 0.
        var percent = bar.Child("Percent").Fill(0, 0, 0, 4).Text("", TextStyles.Display(44));
        return (message, percent, node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (informationStates, true)));
    }
}

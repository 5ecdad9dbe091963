using Vell.Game.Menu;

namespace Vell.Game.Rewards;

/// <summary>The common look of all screens in a sequence: how they appear, leave and make room.</summary>
static class SequenceScreens
{
    const string Content = "Content";

    /// <summary>How long a screen takes to appear and to leave, in seconds.</summary>
    const float EntranceTime = .28f, ExitTime = .2f;

    /// <summary>
    /// How long a new screen takes to become opaque, and how long the previous one waits before it fades out, in seconds. What lies behind them therefore
    /// never shows through.
    /// </summary>
    const float CoverTime = .1f;

    static readonly StateMachine machine = Machine("Sequence panel", new Clip(EntranceTime).Scale(Content, (0, 1.06f), (EntranceTime, 1, Ease.Out))
        .Scale(Content + "/Safe/Heading", (0, .5f), (EntranceTime, 1, Ease.Back)).Scale(Content + "/Safe/Prize", (0, .3f), (EntranceTime, 1, Ease.Back)));

    /// <param name="entrance">The movements while the screen fades in. The screen counts as fully shown when they end.</param>
    public static StateMachine Machine(string name, Clip entrance) => new StateMachine(name)
        .Bool(SequencePanel.IsShownParameter).Bool(SequencePanel.IsHiddenParameter).Bool(SequencePanel.IsFinalParameter)
        .State(SequencePanel.AwayState, new Clip(1).Show(Content, (0, 0)))
        .State("Enters", entrance.Show(Content, (0, 1)).Fade(Content, (0, 0), (CoverTime, 1)))
        .State(SequencePanel.ShownState, new Clip(1).Show(Content, (0, 1)).Fade(Content, (0, 1)).Scale(Content, (0, 1)))
        .State("Leaves", new Clip(ExitTime).Show(Content, (0, 1)).Fade(Content, (0, 1), (CoverTime, 1), (ExitTime, 0)).Scale(Content, (0, 1), (ExitTime, 1.06f, Ease.In)))
        .Transition(SequencePanel.AwayState, "Enters", duration: 0, Condition.True(SequencePanel.IsShownParameter))
        .Transition("Enters", "Leaves", duration: 0, Condition.False(SequencePanel.IsShownParameter))
        .Transition("Enters", SequencePanel.ShownState, duration: 0, Condition.Played())
        .Transition(SequencePanel.ShownState, "Leaves", duration: 0, Condition.False(SequencePanel.IsShownParameter))
        .Transition("Leaves", "Enters", duration: 0, Condition.True(SequencePanel.IsShownParameter))
        .Transition("Leaves", SequencePanel.AwayState, duration: 0, Condition.Played())
        .NextLayer()
        .State("Here", new Clip(1).Move(Content, (0, 0)))
        .State("Aside", new Clip(1).Move(Content, (0, new Vector2(0, -2400))))
        .Transition("Here", "Aside", duration: .3f, Condition.True(SequencePanel.IsHiddenParameter))
        .Transition("Aside", "Here", duration: .3f, Condition.False(SequencePanel.IsHiddenParameter));

    /// <summary>
    /// Turns the object into such a screen, with empty <paramref name="content"/>. Reward screens leave the currencies and tabs bright, because
    /// rewards fly there. Questions and offers cover them, with <see cref="ScreenLayer.Windows"/>.
    /// </summary>
    public static T SequenceScreen<T>(
        this TemplateNode node, out TemplateNode content, StateMachine? customMachine = null, ScreenLayer layer = ScreenLayer.Screens) where T : SequencePanel, new()
    {
        node.Canvas(layer);
        node.Add<CameraDepthSorterCanvas>();
        var group = node.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (customMachine ?? machine, true));
        content = node.Child(Content, active: false).Fill();
        content.Add<CanvasGroup>();
        content.Add<TouchArea>();
        return node.Add<T>(panel => (panel.PanelAnimator, panel.interactionGroup) = (animator, group));
    }

    /// <summary>Adds the background of reward screens, with rays that turn around a point.</summary>
    public static void RewardGround(this TemplateNode content, float y, float light, Color top, Color bottom)
    {
        content.Child("Ground").Fill().Add<Gradient>(ground => (ground.Top, ground.Bottom, ground.RaycastTarget) = (top, bottom, false));
        var rays = content.Child("Rays").At(-438, y - 1000, 2000, 2000);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(light);
        rays.Add<Spin>();
        content.Child("Glow").At(-140, y - 700, 1400, 1400).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(light * .95f);
    }

    /// <summary>Makes a tap anywhere on the screen speed everything up.</summary>
    /// <param name="onTap">Called on each tap, and decides itself when to speed up. If null, each tap does so.</param>
    public static Button SpeedUpOnTap(this TemplateNode content, SequencePanel panel, Action? onTap = null)
    {
        panel.LensConfig = content.Child("Hurry", active: false).Object;
        panel.LensConfig.Add<AnimationSpeedSequencePanelConfig>(speedConfig => (speedConfig.Priority, speedConfig.SpeedMultiplier) = (1, 4));
        var tap = content.Add<Button>(button => button.Moves = false);
        tap.Calls.Add(onTap ?? panel.SpeedUp);
        return tap;
    }

    /// <summary>Shows the tabs at the bottom, because rewards fly there. They can't be used meanwhile.</summary>
    public static void ShowTray(this TemplateNode content) => content.Add<NavTrayOverrideConfig>(tray => (tray.Priority, tray.ShowTray) = (100, true));

    /// <summary>Adds small stars: either a burst that flies apart, or a steady few in random places.</summary>
    public static UIParticles Sparkles(this TemplateNode node, float rate, int burst, float speed) => node.Add<UIParticles>(sparkles =>
    {
        sparkles.PlaysOnActivation = false;
        sparkles.Style = new()
        {
            Sprite = node.Sprite("kit/fx/sparkle"),
            Rate = rate,
            Burst = burst,
            Duration = rate == 0 ? .05f : 0,
            Lifetime = (.6f, 1.1f),
            Speed = (speed * .3f, speed),
            Drag = .7f,
            Size = (40, 110),
            Spin = (-40, 40),
            Area = rate == 0 ? new(80) : new(460, 420),
            IsRound = rate == 0,
            IsRadial = rate == 0,
            FadeFrom = .5f,
            InWorldSpace = false,
        };
    });
}

/*
 * Demonstrates animation in two parts that Build creates in one go. The upper part has a row for
 * each easing function, with a ball that loops along its track under an animator of its own. The
 * lower part has a card driven by a shared state machine, whose animator is controlled by a
 * toggle, a button and a slider. StateText reads that animator in each late frame and writes its
 * state below the card.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>All easing functions, and an animator that is controlled by a bool, a trigger and its speed.</summary>
sealed class AnimationPage : GalleryPage
{
    /// <summary>
    /// Shown starts as true, so Hidden leads on to Idle without any input. Only Idle reacts to
    /// Bounce, and only Idle leads to Hidden: if Shown is turned off during a bounce, the card
    /// first returns to Idle and then hides.
    /// </summary>
    static readonly StateMachine machine = new StateMachine("Card")
        .Bool("Shown", true).Trigger("Bounce")
        .State("Hidden", new Clip(1).Scale("Card", (0, 0)).Fade("Card", (0, 0)))
        .State("Idle", new Clip(2.4f, loops: true)
            .Move("Card", (0, Vector2.Zero), (1.2f, new Vector2(0, 18)), (2.4f, Vector2.Zero))
            .Turn("Card", (0, -1.5f), (1.2f, 1.5f), (2.4f, -1.5f)).Scale("Card", (0, 1)).Fade("Card", (0, 1)))
        .State("Bouncing", new Clip(.7f)
            .Scale("Card", (0, 1), (.12f, new Vector2(1.15f, .8f), Ease.Out), (.35f, new Vector2(.88f, 1.2f), Ease.Out), (.7f, 1, Ease.Back))
            .Move("Card", (0, Vector2.Zero), (.12f, Vector2.Zero), (.35f, new Vector2(0, 110), Ease.Out), (.6f, Vector2.Zero, Ease.In)))
        .Transition("Hidden", "Idle", .35f, Condition.True("Shown"))
        .Transition("Idle", "Hidden", .25f, Condition.False("Shown"))
        .Transition("Idle", "Bouncing", .05f, Condition.Triggered("Bounce"))
        .Transition("Bouncing", "Idle", .2f, Condition.Played());

    public override string Name => "Animation";

    public override void Build(TemplateNode page)
    {
        page.Child("Panel").StretchingArea(42, 210, 1041, 800).Panel();
        var easings = Enum.GetValues<Ease>();
        for (int i = 0; i < easings.Length; i++)
        {
            // Rows are 122 apart and the panel ends at 1010, so six fit: the sixth starts at 856,
            // while a seventh would start at 978 and reach 1078.
            float y = 246 + i * 122;
            page.Child("Name").At(92, y, 190, 100).Text($"{easings[i]}", TextStyles.Label, TextAlign.Left);
            var track = page.Child("Way").At(280, y + 6, 760, 88).Well();
            track.Child("Ball").Rect(Anchor.Left, 14, 0, 76, 76).Picture("kit/icons/dot_full");
            // The ball travels 656: the track's width of 760, less the ball's 76 and a margin of
            // 14 on both sides. It leaves at .2 s, arrives at 1.2 s with the row's easing, waits
            // until 1.6 s and is back at 2 s.
            var clip = new Clip(2.2f, loops: true)
                .Move("Ball", (.2f, Vector2.Zero), (1.2f, new Vector2(656, 0), easings[i]), (1.6f, new Vector2(656, 0)), (2, Vector2.Zero, Ease.InOut));
            // Each row needs its own machine because the easing is part of the clip.
            track.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (new StateMachine("Way").State("Moving", clip), true));
        }

        var stage = page.Child("Stage").StretchingArea(42, 1030, 1041, 640).Well();
        stage.Child("Light").Rect(Anchor.Center, 0, 0, 620, 620).Picture("kit/fx/glow_violet").Material = Material.Additive;
        var card = stage.Child("Card").Rect(Anchor.Center, 0, -20, 318, 350);
        card.Add<CanvasGroup>();
        card.Card(tier: 5, stars: 4, "Lv 24").Window.Child("Picture").Fill(10, 10, 10, 10).Picture("kit/icons/crystal_star_large");
        // Belongs on the stage and not on the card, as the clips address the card by its name,
        // "Card".
        var animator = stage.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (machine, true));
        var state = page.Child("State").At(82, 1596, 961, 56).Text("", TextStyles.Label);
        state.Object.Add<StateText>(text => text.Animator = animator);

        // While enabled, the card bounces only for the second half of the animation.
        var bounceStart = stage.Add<SkipToMinimumTimeInState>(bounceStart => (bounceStart.State, bounceStart.MinimumTimeInState, bounceStart.Enabled) = ("Bouncing", .5f, false));

        page.Child("Panel").At(42, 1690, 1041, 460).Panel();
        page.Child("Name").At(92, 1758, 260, 92).Text("Shown", TextStyles.Label, TextAlign.Left);
        // Has to start like the machine's Shown, or the toggle would show the opposite of the
        // card's state.
        page.Child("Shown").At(350, 1758, 156, 92).Toggle(isOn: true).OnChanged += on => animator.SetBool("Shown", on);
        page.Child("Bounce").At(574, 1726, 470, 164).Button(KitColor.Amber, "Bounce").OnClick += () => animator.SetTrigger("Bounce");
        page.Child("Name").At(92, 1914, 260, 90).Text("Speed", TextStyles.Label, TextAlign.Left);
        // Changes only the card's animator; the easing rows keep their pace.
        page.Child("Speed").At(350, 1914, 690, 90).Slider(value: 1, max: 3).OnChanged += speed => animator.Speed = speed;
        page.Child("Name").At(92, 2030, 700, 92).Text("Skip the first half of the bounce", TextStyles.Label, TextAlign.Left);
        // Starts off, like bounceStart. When on, a bounce of .7 s begins at .35 s, the key at
        // which the card is highest.
        page.Child("Late").At(884, 2030, 156, 92).Toggle().OnChanged += isOn => bounceStart.Enabled = isOn;
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Bounce")!.Object.Get<Button>()!.Click();

    /// <summary>Shows the animator's state as text.</summary>
    sealed class StateText : Component
    {
        public Animator Animator = null!;

        /// <summary>
        /// During a transition the state is followed by an arrow, as in "Idle &gt;  0.3". Needs a
        /// label on the same object.
        /// </summary>
        protected override void LateFrame() =>
            Get<Label>()!.Text = $"{Animator.CurrentState()}{(Animator.IsInTransition() ? " >" : "")}  {Animator.NormalizedTime():0.0}";
    }
}

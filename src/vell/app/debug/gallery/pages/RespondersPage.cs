/*
 * Lets a tester fire scripted-screen responders one at a time. Build first makes the objects to
 * act on (planet, comet, trail, sign and boxes), then a grid of buttons, each with a dispatcher
 * and a responder on the same node. A click dispatches a response, the responder acts on its
 * target, and the status line names the button. Services binds what some responders need, and the
 * template methods build objects that are loaded by path.
 */
using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>A button for each kind of responder that scripted screens can use, and a planet that shows what most of them do.</summary>
sealed class RespondersPage : GalleryPage
{
    /// <summary>
    /// Each name is both a parameter and a state of the planet's machine, and the responders refer
    /// to them too, so a constant keeps all of these in step.
    /// </summary>
    const string Jumps = "Jumps", Spins = "Spins";

    // The empty paths mean the animated object itself.
    static readonly StateMachine planetMachine = new StateMachine("Tried planet")
        .Trigger(Jumps).Bool(Spins)
        .State("Rests", new Clip(1.6f, loops: true).Move("", (0, 0), (.8f, new Vector2(0, 16)), (1.6f, 0)))
        .State(Jumps, new Clip(.6f).Move("", (0, 0), (.25f, new Vector2(0, 90), Ease.Out), (.5f, 0, Ease.In), (.6f, 0)))
        .FromAny(Jumps, duration: 0, Condition.Triggered(Jumps))
        .Transition(Jumps, "Rests", duration: 0, Condition.Played())
        .NextLayer()
        .State("Stands", new Clip(1).Turn("Planet", (0, 0)))
        .State(Spins, new Clip(3, loops: true).Turn("Planet", (0, 0), (3, 360, Ease.Linear)))
        .Transition("Stands", Spins, .2f, Condition.True(Spins))
        .Transition(Spins, "Stands", .2f, Condition.False(Spins));

    public override string Name => "Responders";
    public override float SecondsAfterInteraction => .8f;

    public override void Build(TemplateNode page)
    {
        var stage = page.Child("Stage").At(42, 340, 1041, 520).Panel();
        // An empty parent carries the animator. Jumping moves this parent, and with it the comet,
        // while spinning turns only the child named Planet, so the two layers don't disturb each
        // other and the comet isn't spun along.
        var mover = stage.Child("Mover").Rect(Anchor.Center, -180, 40, 0, 0);
        var picture = mover.Child("Planet").Rect(Anchor.Center, 0, 0, 260, 260).Picture("kit/icons/planet_bloom");
        var animator = mover.Add<Animator>(animator => animator.Machine = planetMachine);
        var comet = mover.Child("Comet").Rect(Anchor.Center, 0, 0, 0, 0);
        // Kept in a variable because two buttons switch this component off and on, which stops the
        // comet without hiding it or its trail.
        var cometMovement = comet.Add<CircularMovement>();
        var trail = comet.Add<TrailRenderer>(trail =>
        {
            (trail.Sprite, trail.Lifetime, trail.Width) = (page.Sprite("kit/fx/glow_amber"), 1.2f, .25f);
            (trail.SortingLayer, trail.MinDistance) = ((int)ScreenLayer.Effects, .03f);
        });
        var sign = stage.Child("Sign").Rect(Anchor.Right, -60, 90, 380, 120);
        sign.LightPanel();
        var signText = sign.Child("Word").Fill(20, 0, 20, 8).Text("A sign", TextStyles.Section);
        var room = stage.Child("Room").Rect(Anchor.Right, -60, -60, 380, 130);
        room.Row(12, Alignment.MiddleCenter);
        // Both boxes prefer a width of 90 with a gap of 12, together 192 in a room of 380, so this
        // one can grow without pushing the other out.
        var element = room.Child("Wide").PreferredSize(90, 100);
        element.Child("Color").Fill().Flat(Palette.Amber);
        room.Child("Other").PreferredSize(90, 100).Flat(Palette.Coral);
        var status = page.Child("Last").At(42, 870, 1041, 70).Text("Each button runs an action of scripted screens", TextStyles.Label);

        // The buttons are children of this node, so the context and the installers on it are in
        // place above the responders that use their bindings.
        var buttons = page.Child("Answers").Fill();
        buttons.Add<ObjectContext>();
        buttons.Add<ActionResponderSystemInstaller>();
        buttons.Add<Services>();
        // Counts the buttons made so far and so decides the next one's place. The order of the
        // AddButton calls is therefore the order on the screen.
        int count = 0;

        AddButton("Jump").Add<ResponderSetAnimatorTrigger>(responder => responder.ToTrigger = new() { Parent = animator, Name = Jumps });
        AddButton("Spin").Add<ResponderSetAnimatorBool>(responder => (responder.ToSet, responder.SetTo) = (new() { Parent = animator, Name = Spins }, true));
        // SetTo is not assigned here, so this button depends on its default being false, the
        // opposite of Spin.
        AddButton("Stop spin").Add<ResponderSetAnimatorBool>(responder => responder.ToSet = new() { Parent = animator, Name = Spins });
        // Enters the state directly by its name instead of through the trigger, and part of the
        // way into the clip, so the start of the jump is skipped.
        AddButton("Jump midway").Add<OnActionPlayAnimatorState>(responder => (responder.anim, responder.stateName, responder.timeInState) = (animator, Jumps, .2f));
        AddButton("Random speed").Add<OnActionSetAnimatorSpeed>(responder => responder.anim = animator);
        AddButton("Tint planet").Add<OnActionSetImageColour>(responder => (responder.Image, responder.Color) = (picture, Palette.Amber));
        // Uses the same responder as the next button. ReversePolarity turns enabling into
        // disabling.
        AddButton("Stop comet").Add<OnActionEnableComponent>(responder => (responder.Component, responder.ReversePolarity) = (cometMovement, true));
        AddButton("Move comet").Add<OnActionEnableComponent>(responder => responder.Component = cometMovement);
        AddButton("Clear trail").Add<OnActionClearTrailRenderer>(responder => responder.trailRenderers = [trail]);
        AddButton("Tint text").Add<OnActionSetMaterialRichText>(responder => (responder.TextMesh, responder.Material) = (signText, TextStyles.Section with { Fill = Palette.Amber }));
        AddButton("Widen box").Add<OnActionSetLayoutElement>(responder =>
            (responder.layoutElement, responder.layoutMode, responder.setTo) = (element.Object.Get<LayoutElement>()!, SetLayoutMode.SetMinWidthByCurrentHeight, 1.2f));
        // Bump is added to the sign while this responder is set up, and its Play method becomes
        // the action to dispatch.
        AddButton("Bump sign").Add<ResponderDispatchSceneEvent>(responder => responder.ToDispatch.Add(sign.Add<Bump>().Play));
        AddButton("Scene effect").Add<OnActionSpawnParticle>(responder => (responder.profile, responder.layerName) = (LoadEffect("Shower"), "UI"));
        AddButton("HUD effect").Add<OnActionCreateHUDParticleEffect>(responder => responder.profile = LoadEffect("CoinBurst"));
        // Loads the template that BuildCup makes. Both use the CupTemplate constant, so the path
        // can't differ between them.
        AddButton("Add cup").Add<OnActionSpawnSceneObject>(responder => responder.sceneObjectToSpawn = page.Resources.Load<SceneObject>(CupTemplate));
        // playActive stays at its default here, while the button for showing the coins sets it to
        // true.
        AddButton("Hide coins").Add<OnActionPlayGameHUDState>();
        AddButton("Show coins").Add<OnActionPlayGameHUDState>(responder => responder.playActive = true);
        AddButton("Write to log").Add<OnActionDebugLog>(responder => responder.ToLog = "Written by the button on the gallery's page");
        // This button and the next one write under the same key, so the later tap replaces the
        // value of the earlier one.
        AddButton("Store text").Add<ResponderSetBlackBoardString>(responder => (responder.BlackBoardID, responder.BlackBoardString) = (Services.BlackboardKey, "tea"));
        AddButton("Store number").Add<ResponderSetBlackBoardRandomNumberString>(responder => (responder.BlackBoardID, responder.minInt, responder.maxInt) = (Services.BlackboardKey, 1, 100));
        AddButton("Checkpoint").Add<ResponderCheckPoint>();
        AddButton("Set menu tab").Add<OnActionSetPendingNavigableFocus>(responder =>
            responder.setTo = page.Resources.Load<NavigablePanelScriptable>("ScriptableObjects/NavigablePanels/Team"));
        // This button and the three after it leave the page or the app, hence the confirmation.
        AddButton("Open scene", needsConfirmation: true).Add<OnActionLoadScene>(responder => responder.SceneToLoad = BoardScene.Name);
        AddButton("Scene file", needsConfirmation: true).Add<OnActionLoadGorbulkSceneSetting>(responder => responder.SceneToLoad = new() { Scene = new(BoardScene.Name + ".scene") });
        AddButton("Open URL", needsConfirmation: true).Add<OnActionOpenURL>(responder => responder.url = "https://example.com/");
        AddButton("Device URL", needsConfirmation: true).Add<OnActionOpenDeviceSpecificURL>(responder => responder.urlAndroid = "https://example.com/");

        ParticleEffectScriptable LoadEffect(string name) => page.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + name);

        // Buttons that lead away from the page need a second tap.
        TemplateNode AddButton(string name, bool needsConfirmation = false)
        {
            // Four columns, filled row by row: the sixth button has count = 5, so it lands at x =
            // 42 + 1 * 264 = 306 and y = 960 + 1 * 172 = 1132.
            var node = buttons.Child(name).At(42 + count % 4 * 264, 960 + count / 4 * 172, 249, 150);
            count++;
            var button = node.Button(needsConfirmation ? KitColor.Coral : KitColor.Violet, name, size: 34);
            var text = node.Object.GetInChildren<Label>(includeInactive: true)!;
            // The caller adds the responder to the returned node, so it ends up next to this
            // dispatcher. That is how a button is tied to its action.
            var dispatcher = node.Add<BaseDispatcher>();
            // Each button has its own flag, captured by its click handler. Plain buttons start
            // confirmed and dispatch on the first tap.
            bool isConfirmed = !needsConfirmation;
            button.OnClick += () =>
            {
                // Responders that need a position get one above the planet.
                if (isConfirmed) dispatcher.Dispatch(new BasicActionResponse<Vector3>(new(.32f, .78f, 0)));
                else text.Text = "Tap again";
                // Set after the check, so the first tap only changes the text and the second one
                // dispatches. It is not reset, so later taps dispatch at once.
                isConfirmed = true;
            };
            // Follows the dispatch and not the click, so a first tap that only asks for
            // confirmation leaves the status line as it was.
            dispatcher.OnDispatch += () => status.Text = "Last: " + name;
            return node;
        }
    }

    public override void Opened(SceneObject page)
    {
        // The currencies take the place of the title.
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
    }

    public override void Interact(SceneObject page)
    {
        // Only buttons without confirmation are clicked, because one click on the others would do
        // no more than change their text. The names must match those given to AddButton.
        foreach (string button in (ReadOnlySpan<string>)["Spin", "Tint planet", "Tint text", "Widen box", "Add cup", "Scene effect", "HUD effect"])
            page.Transform.Find("Answers/" + button)!.Object.Get<Button>()!.Click();
    }

    const string CupTemplate = "Prefabs/Gallery/Guest";

    [Template(CupTemplate)]
    static void BuildCup(TemplateNode node)
    {
        // The cup brings its own canvas in the effects layer, so it doesn't rely on the page's
        // canvas for being drawn.
        node.Canvas(ScreenLayer.Effects);
        node.Child("Cup").At(850, 1080, 120, 120).Picture("kit/icons/tea");
    }

    /// <summary>An effect that emits until it is released, which a timer does here.</summary>
    [Template("Prefabs/Gallery/Shower")]
    static void BuildShower(TemplateNode node)
    {
        node.Add<ParticleEffect>(effect => effect.EffectType = ParticleEffectType.PersistUntilReleased);
        // The effect is in the world, where the whole screen is ten units high.
        node.Transform.LocalScale = new(10 / ScreenInfo.ReferenceHeight);
        // No burst but a steady rate, because this effect runs on until it is released.
        ScreenEffectTemplates.AddSparkle(node.Child("Stars"), burst: 0, rate: 40);
        // The timer and the responder share this node, in the same way as a button's dispatcher
        // and its responder: when the timer dispatches, the effect is released.
        var end = node.Child("End");
        end.Add<DispatcherOnTimer>();
        end.Add<OnActionReleaseParticleEffect>();
    }

    /// <summary>Binds the services that some responders need.</summary>
    sealed class Services : InstallerComponent
    {
        public const string BlackboardKey = "kept";

        public override void InstallBindings()
        {
            // Single makes all users within this container share one instance. The HUD and the
            // particle panel below are components of templates, so resolving them builds their
            // objects as well.
            Container.Bind<IParallelEnqueuingService>().To<ParallelEnqueuingService>().Single();
            Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            Container.Bind<ParticleEffectsPanel>().ToComponentOfTemplate("Prefabs/UI/ParticleEffectsPanel").Single();
        }
    }

    /// <summary>
    /// The position comes from the clock and not from the previous position. At 2 radians per
    /// second, a circle with radius 180 takes about 3.1 seconds. While disabled, the comet stands
    /// still, and when enabled again it jumps to where it would have been by then.
    /// </summary>
    sealed class CircularMovement : Component
    {
        protected override void Frame() =>
            ((UIRect)Transform).AnchoredPosition = new Vector2(MathF.Cos(World.Time.UnscaledNow * 2), MathF.Sin(World.Time.UnscaledNow * 2)) * 180;
    }
}

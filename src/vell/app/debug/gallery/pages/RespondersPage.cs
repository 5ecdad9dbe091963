using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>A button for each response that scripted screens can give, and a planet that shows most of them.</summary>
sealed class RespondersPage : GalleryPage
{
    const string Jumps = "Jumps", Spins = "Spins";

    static readonly StateMachine planet = new StateMachine("Tried planet")
        .Trigger(Jumps).Bool(Spins)
        .State("Rests", new Clip(1.6f, loops: true).Move("", (0, 0), (.8f, new Vector2(0, 16)), (1.6f, 0)))
        .State(Jumps, new Clip(.6f).Move("", (0, 0), (.25f, new Vector2(0, 90), Ease.Out), (.5f, 0, Ease.In), (.6f, 0)))
        .FromAny(Jumps, 0, Condition.Triggered(Jumps))
        .Transition(Jumps, "Rests", 0, Condition.Played())
        .NextLayer()
        .State("Stands", new Clip(1).Turn("Planet", (0, 0)))
        .State(Spins, new Clip(3, loops: true).Turn("Planet", (0, 0), (3, 360, Ease.Linear)))
        .Transition("Stands", Spins, .2f, Condition.True(Spins))
        .Transition(Spins, "Stands", .2f, Condition.False(Spins));

    public override string Name => "Responders";
    public override float PokeTime => .8f;

    public override void Build(TemplateNode page)
    {
        var stage = page.Child("Stage").At(42, 340, 1041, 520).Panel();
        var mover = stage.Child("Mover").Rect(Anchor.Center, -180, 40, 0, 0);
        var picture = mover.Child("Planet").Rect(Anchor.Center, 0, 0, 260, 260).Picture("kit/icons/planet_bloom");
        var animator = mover.Add<Animator>(animator => animator.Machine = planet);
        var comet = mover.Child("Comet").Rect(Anchor.Center, 0, 0, 0, 0);
        var circling = comet.Add<Circling>();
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
        var element = room.Child("Wide").PreferredSize(90, 100);
        element.Child("Color").Fill().Flat(Palette.Amber);
        room.Child("Other").PreferredSize(90, 100).Flat(Palette.Coral);
        var status = page.Child("Last").At(42, 870, 1041, 70).Text("Nothing has answered yet", TextStyles.Label);

        var buttons = page.Child("Answers").Fill();
        buttons.Add<ObjectContext>();
        buttons.Add<ActionResponderSystemInstaller>();
        buttons.Add<Services>();
        int count = 0;

        Button("Jump").Add<ResponderSetAnimatorTrigger>(responder => responder.ToTrigger = new() { Parent = animator, Name = Jumps });
        Button("Spin").Add<ResponderSetAnimatorBool>(responder => (responder.ToSet, responder.SetTo) = (new() { Parent = animator, Name = Spins }, true));
        Button("Stand").Add<ResponderSetAnimatorBool>(responder => responder.ToSet = new() { Parent = animator, Name = Spins });
        Button("Play state").Add<OnActionPlayAnimatorState>(responder => (responder.anim, responder.stateName, responder.timeInState) = (animator, Jumps, .2f));
        Button("Any speed").Add<OnActionSetAnimatorSpeed>(responder => responder.anim = animator);
        Button("Color").Add<OnActionSetImageColour>(responder => (responder.Image, responder.Color) = (picture, Palette.Amber));
        Button("Comet rests").Add<OnActionEnableComponent>(responder => (responder.Component, responder.ReversePolarity) = (circling, true));
        Button("Comet flies").Add<OnActionEnableComponent>(responder => responder.Component = circling);
        Button("Wipe trail").Add<OnActionClearTrailRenderer>(responder => responder.trailRenderers = [trail]);
        Button("Text style").Add<OnActionSetMaterialRichText>(responder => (responder.TextMesh, responder.Material) = (signText, TextStyles.Section with { Fill = Palette.Amber }));
        Button("Make room").Add<OnActionSetLayoutElement>(responder =>
            (responder.layoutElement, responder.layoutMode, responder.setTo) = (element.Object.Get<LayoutElement>()!, SetLayoutMode.SetMinWidthByCurrentHeight, 1.2f));
        Button("Call").Add<ResponderDispatchSceneEvent>(responder => responder.ToDispatch.Add(sign.Add<Bump>().Play));
        Button("Effect here").Add<OnActionSpawnParticle>(responder => (responder.profile, responder.layerName) = (Effect("Shower"), "UI"));
        Button("Effect on top").Add<OnActionCreateHUDParticleEffect>(responder => responder.profile = Effect("CoinBurst"));
        Button("New object").Add<OnActionSpawnSceneObject>(responder => responder.sceneObjectToSpawn = page.Resources.Load<SceneObject>(Guest));
        Button("Purse away").Add<OnActionPlayGameHUDState>();
        Button("Purse back").Add<OnActionPlayGameHUDState>(responder => responder.playActive = true);
        Button("Write log").Add<OnActionDebugLog>(responder => responder.ToLog = "A response wrote this");
        Button("Keep word").Add<ResponderSetBlackBoardString>(responder => (responder.BlackBoardID, responder.BlackBoardString) = (Services.BlackboardKey, "tea"));
        Button("Keep number").Add<ResponderSetBlackBoardRandomNumberString>(responder => (responder.BlackBoardID, responder.minInt, responder.maxInt) = (Services.BlackboardKey, 1, 100));
        Button("Checkpoint").Add<ResponderCheckPoint>();
        Button("Menu's tab").Add<OnActionSetPendingNavigableFocus>(responder =>
            responder.setTo = page.Resources.Load<NavigablePanelScriptable>("ScriptableObjects/NavigablePanels/Team"));
        Button("Scene", needsConfirmation: true).Add<OnActionLoadScene>(responder => responder.SceneToLoad = BoardScene.Name);
        Button("Scene's file", needsConfirmation: true).Add<OnActionLoadGorbulkSceneSetting>(responder => responder.SceneToLoad = new() { Scene = new(BoardScene.Name + ".scene") });
        Button("Web page", needsConfirmation: true).Add<OnActionOpenURL>(responder => responder.url = "https://example.com/");
        Button("Device's page", needsConfirmation: true).Add<OnActionOpenDeviceSpecificURL>(responder => responder.urlAndroid = "https://example.com/");

        ParticleEffectScriptable Effect(string name) => page.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + name);

        // Buttons that lead away from the page need a second tap.
        TemplateNode Button(string name, bool needsConfirmation = false)
        {
            var node = buttons.Child(name).At(42 + count % 4 * 264, 960 + count / 4 * 172, 249, 150);
            count++;
            var button = node.Button(needsConfirmation ? KitColor.Coral : KitColor.Violet, name, size: 34);
            var text = node.Object.GetInChildren<Label>(includeInactive: true)!;
            var dispatcher = node.Add<BaseDispatcher>();
            bool isSure = !needsConfirmation;
            button.OnClick += () =>
            {
                // Responses that need a position get one above the planet.
                if (isSure) dispatcher.Dispatch(new BasicActionResponse<Vector3>(new(.32f, .78f, 0)));
                else text.Text = "Really?";
                isSure = true;
            };
            dispatcher.OnDispatch += () => status.Text = "Last: " + name;
            return node;
        }
    }

    public override void Opened(SceneObject page)
    {
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
    }

    public override void Interact(SceneObject page)
    {
        foreach (string button in (ReadOnlySpan<string>)["Spin", "Color", "Text style", "Make room", "New object", "Effect here", "Effect on top"])
            page.Transform.Find("Answers/" + button)!.Object.Get<Button>()!.Click();
    }

    const string Guest = "Prefabs/Gallery/Guest";

    [Template(Guest)]
    static void BuildGuest(TemplateNode node)
    {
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
        ScreenEffectTemplates.AddSparkle(node.Child("Stars"), burst: 0, rate: 40);
        var end = node.Child("End");
        end.Add<DispatcherOnTimer>();
        end.Add<OnActionReleaseParticleEffect>();
    }

    /// <summary>Binds the services that some responses need.</summary>
    sealed class Services : InstallerComponent
    {
        public const string BlackboardKey = "kept";

        public override void InstallBindings()
        {
            Container.Bind<IParallelEnqueuingService>().To<ParallelEnqueuingService>().Single();
            Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single();
            Container.Bind<ParticleEffectsPanel>().ToComponentOfTemplate("Prefabs/UI/ParticleEffectsPanel").Single();
        }
    }

    sealed class Circling : Component
    {
        protected override void Frame() =>
            ((UIRect)Transform).AnchoredPosition = new Vector2(MathF.Cos(World.Time.UnscaledNow * 2), MathF.Sin(World.Time.UnscaledNow * 2)) * 180;
    }
}

using Vell.Game.Menu;
using Vell.Game.Scripting;

namespace Vell.App.Debug;

/// <summary>What scripted screens can answer with: a button for each response, and a planet that shows most of them.</summary>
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
        var word = sign.Child("Word").Fill(20, 0, 20, 8).Text("A sign", TextStyles.Section);
        var room = stage.Child("Room").Rect(Anchor.Right, -60, -60, 380, 130);
        room.Row(12, Alignment.MiddleCenter);
        var element = room.Child("Wide").PreferredSize(90, 100);
        element.Child("Color").Fill().Flat(Palette.Amber);
        room.Child("Other").PreferredSize(90, 100).Flat(Palette.Coral);
        var last = page.Child("Last").At(42, 870, 1041, 70).Text("Nothing has answered yet", TextStyles.Label);

        var answers = page.Child("Answers").Fill();
        answers.Add<ObjectContext>();
        answers.Add<ActionResponderSystemInstaller>();
        answers.Add<Services>();
        int count = 0;

        Button("Jump").Add<ResponderSetAnimatorTrigger>(made => made.ToTrigger = new() { Parent = animator, Name = Jumps });
        Button("Spin").Add<ResponderSetAnimatorBool>(made => (made.ToSet, made.SetTo) = (new() { Parent = animator, Name = Spins }, true));
        Button("Stand").Add<ResponderSetAnimatorBool>(made => made.ToSet = new() { Parent = animator, Name = Spins });
        Button("Play state").Add<OnActionPlayAnimatorState>(made => (made.anim, made.stateName, made.timeInState) = (animator, Jumps, .2f));
        Button("Any speed").Add<OnActionSetAnimatorSpeed>(made => made.anim = animator);
        Button("Color").Add<OnActionSetImageColour>(made => (made.Image, made.Color) = (picture, Palette.Amber));
        Button("Comet rests").Add<OnActionEnableComponent>(made => (made.Component, made.ReversePolarity) = (circling, true));
        Button("Comet flies").Add<OnActionEnableComponent>(made => made.Component = circling);
        Button("Wipe trail").Add<OnActionClearTrailRenderer>(made => made.trailRenderers = [trail]);
        Button("Text style").Add<OnActionSetMaterialRichText>(made => (made.TextMesh, made.Material) = (word, TextStyles.Section with { Fill = Palette.Amber }));
        Button("Make room").Add<OnActionSetLayoutElement>(made =>
            (made.layoutElement, made.layoutMode, made.setTo) = (element.Object.Get<LayoutElement>()!, SetLayoutMode.SetMinWidthByCurrentHeight, 1.2f));
        Button("Call").Add<ResponderDispatchSceneEvent>(made => made.ToDispatch.Add(sign.Add<Bump>().Hit));
        Button("Effect here").Add<OnActionSpawnParticle>(made => (made.profile, made.layerName) = (Effect("Shower"), "UI"));
        Button("Effect on top").Add<OnActionCreateHUDParticleEffect>(made => made.profile = Effect("CoinBurst"));
        Button("New object").Add<OnActionSpawnSceneObject>(made => made.sceneObjectToSpawn = page.Resources.Load<SceneObject>(Guest));
        Button("Purse away").Add<OnActionPlayGameHUDState>();
        Button("Purse back").Add<OnActionPlayGameHUDState>(made => made.playActive = true);
        Button("Write log").Add<OnActionDebugLog>(made => made.ToLog = "A response wrote this");
        Button("Keep word").Add<ResponderSetBlackBoardString>(made => (made.BlackBoardID, made.BlackBoardString) = (Services.BlackboardKey, "tea"));
        Button("Keep number").Add<ResponderSetBlackBoardRandomNumberString>(made => (made.BlackBoardID, made.minInt, made.maxInt) = (Services.BlackboardKey, 1, 100));
        Button("Checkpoint").Add<ResponderCheckPoint>();
        Button("Menu's tab").Add<OnActionSetPendingNavigableFocus>(made =>
            made.setTo = page.Resources.Load<NavigablePanelScriptable>("ScriptableObjects/NavigablePanels/Team"));
        Button("Scene", asks: true).Add<OnActionLoadScene>(made => made.SceneToLoad = BoardScene.Name);
        Button("Scene's file", asks: true).Add<OnActionLoadGorbulkSceneSetting>(made => made.SceneToLoad = new() { Scene = new(BoardScene.Name + ".scene") });
        Button("Web page", asks: true).Add<OnActionOpenURL>(made => made.url = "https://example.com/");
        Button("Device's page", asks: true).Add<OnActionOpenDeviceSpecificURL>(made => made.urlAndroid = "https://example.com/");

        ParticleEffectScriptable Effect(string name) => page.Resources.Load<ParticleEffectScriptable>("ScriptableObjects/ParticleEffects/" + name);

        // What leads away from here waits for a second tap.
        TemplateNode Button(string name, bool asks = false)
        {
            var node = answers.Child(name).At(42 + count % 4 * 264, 960 + count / 4 * 172, 249, 150);
            count++;
            var button = node.Button(asks ? KitColor.Coral : KitColor.Violet, name, size: 34);
            var text = node.Object.GetInChildren<Label>(includeInactive: true)!;
            var dispatcher = node.Add<BaseDispatcher>();
            bool isSure = !asks;
            button.OnClick += () =>
            {
                // Those who need a point get one above the planet.
                if (isSure) dispatcher.Dispatch(new BasicActionResponse<Vector3>(new(.32f, .78f, 0)));
                else text.Text = "Really?";
                isSure = true;
            };
            dispatcher.OnDispatch += () => last.Text = "Last: " + name;
            return node;
        }
    }

    public override void Opened(SceneObject page)
    {
        page.Transform.Find("Title")!.Object.SetActive(false);
        ((UIRect)page.Transform.Find("Back")!).AnchoredPosition -= new Vector2(0, 160);
    }

    public override void Poke(SceneObject page)
    {
        foreach (string answer in (ReadOnlySpan<string>)["Spin", "Color", "Text style", "Make room", "New object", "Effect here", "Effect on top"])
            page.Transform.Find("Answers/" + answer)!.Object.Get<Button>()!.Click();
    }

    const string Guest = "Prefabs/Gallery/Guest";

    [Template(Guest)]
    static void BuildGuest(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Effects);
        node.Child("Cup").At(850, 1080, 120, 120).Picture("kit/icons/tea");
    }

    /// <summary>Goes on until somebody lets it end; here it does that itself.</summary>
    [Template("Prefabs/Gallery/Shower")]
    static void BuildShower(TemplateNode node)
    {
        node.Add<ParticleEffect>(effect => effect.EffectType = ParticleEffectType.PersistUntilReleased);
        // It stands in the world, where the whole screen is ten units high.
        node.Transform.LocalScale = new(10 / ScreenInfo.ReferenceHeight);
        ScreenEffectTemplates.Sparkle(node.Child("Stars"), burst: 0, rate: 40);
        var end = node.Child("End");
        end.Add<DispatcherOnTimer>();
        end.Add<OnActionReleaseParticleEffect>();
    }

    /// <summary>What some responses need around them.</summary>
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

/*
 * Shows one tool whose look depends on a number of stars. Build lays out the stage, five star
 * buttons and a description of the ability; each button calls ToolDisplay.Choose with its number.
 * Choose records the tier, tells its listeners, and replaces the tool with a new copy of the
 * template that BuildTool defines, made from a container that holds equipment of that tier. Choose
 * looks for the child "Place" under its own object, so ToolDisplay has to sit on the stage. No
 * tool exists until Opened chooses tier 1.
 */
using Vell.Arena;
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A tool that gets more parts with each star, as the arena's equipment does, and the tile that its ability leaves on the board.</summary>
sealed class EquipmentPage : GalleryPage
{
    /// <summary>
    /// Cheers names the trigger, the state it leads to and the trigger that the template's
    /// responder sets, so the three can't drift apart.
    /// </summary>
    const string ToolTemplate = "Prefabs/Gallery/Tool", Cheers = "Cheers";

    // The empty paths mean the animated object itself.
    static readonly StateMachine toolMachine = new StateMachine("Tool")
        .Trigger(Cheers)
        .State("Rests", new Clip(2.4f, loops: true).Turn("", (0, -3), (1.2f, 3), (2.4f, -3)))
        .State(Cheers, new Clip(.7f).Turn("", (0, 0), (.5f, 360, Ease.Out), (.7f, 360)))
        .FromAny(Cheers, duration: 0, Condition.Triggered(Cheers))
        .Transition(Cheers, "Rests", duration: 0, Condition.Played());

    public override string Name => "Equipment";
    /// <summary>
    /// The turn that Interact sets off with the fifth button lasts .7 seconds, which fits into this
    /// second.
    /// </summary>
    public override float SecondsAfterInteraction => 1;

    public override void Build(TemplateNode page)
    {
        var stage = page.Child("Stage").At(42, 220, 1041, 920).Panel();
        var toolDisplay = stage.Add<ToolDisplay>();
        stage.Child("Place").Rect(Anchor.Center, 0, 20, 0, 0);
        var count = stage.Child("Count").Rect(Anchor.TopRight, -40, -30, 120, 120).Text("", TextStyles.Display(90));
        count.Object.Add<StarTierListenerText>(listener => listener.Text = count);
        for (int i = 1; i <= 5; i++)
        {
            // The callback needs its own copy: a for loop has a single i, which is 6 by the time a
            // button is clicked.
            int tier = i;
            // The steps of 212 leave gaps of 19 between buttons: the first starts at 42 and the
            // fifth at 890, so the row ends at 1083, flush with the stage.
            page.Child("Tier" + i).At(42 + (i - 1) * 212, 1170, 193, 150).Button(KitColor.Violet, "", "kit/icons/stars_" + i).OnClick += () => toolDisplay.Choose(tier);
        }
        page.Child("Hint").At(42, 1340, 1041, 70).Text("With 4 or 5 stars, the tool turns once when it appears", TextStyles.Label);

        // The component is added before the texts because its cost and tile are read from it
        // below, which keeps the description in step with the ability.
        var ability = page.Add<BasicBoardAbility>(ability => (ability.tileColour, ability.matchesToSpawn, ability.tileToSpawn) =
            (TorkSequenceType.TorkBalanced, 4, page.Resources.Load<VellTileData>("ScriptableObjects/Tiles/TileAbility2")));
        page.Child("Panel").At(42, 1500, 1041, 260).Panel();
        page.Child("Ability").At(92, 1560, 640, 140).Paragraph($"After {ability.Cost} matches, its ability adds this tile to the board", TextStyles.Body, TextAlign.Left);
        page.Child("Tile").At(820, 1530, 200, 200).Add<Image>(image => image.Sprite = ability.TileToSpawn!.PrevewTexture);
    }

    public override void Opened(SceneObject page) => page.GetInChildren<ToolDisplay>()!.Choose(1);
    public override void Interact(SceneObject page) => page.Transform.Find("Tier5")!.Object.Get<Button>()!.Click();

    [Template(ToolTemplate)]
    static void BuildTool(TemplateNode node)
    {
        node.Add<ObjectContext>();
        node.Add<ActionResponderSystemInstaller>();
        var body = node.Rect(Anchor.Center, 0, 0, 0, 0).Child("Body").Rect(Anchor.Center, 0, 0, 0, 0);
        ShowFromTier(5, body.Child("Rays").Rect(Anchor.Center, 0, 0, 900, 900)).Picture("kit/fx/rays");
        ShowFromTier(2, body.Child("Glow").Rect(Anchor.Center, 0, 0, 760, 760)).Picture("kit/fx/glow_teal");
        body.Child("Wrench").Rect(Anchor.Center, 0, 0, 480, 480).Picture("kit/icons/wrench");
        ShowFromTier(3, body.Child("Gear").Rect(Anchor.Center, 190, -190, 190, 190)).Picture("kit/fx/bit_gear");
        ShowFromTier(4, body.Child("Star").Rect(Anchor.Center, -190, 190, 170, 170)).Picture("kit/icons/star_full");
        // The animator sits on Body, so the clips' empty path turns the wrench together with the
        // parts around it.
        var animator = body.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (toolMachine, true));
        var cheer = node.Child("Cheer");
        // Only tiers 4 and 5 are switched on here, so the tool of a lower tier just rests.
        cheer.Add<WeaponTierDispatcher>(dispatcher => dispatcher.tier4 = dispatcher.tier5 = true);
        cheer.Add<ResponderSetAnimatorTrigger>(responder => responder.ToTrigger = new() { Parent = animator, Name = Cheers });

        // Switches a part on from the given tier upwards. For tier 3 the flags are (false, false,
        // true, true, true). The last is true without a comparison, since 5 is the highest tier.
        // The wrench doesn't go through here and so is part of the tool at any tier.
        static TemplateNode ShowFromTier(int tier, TemplateNode part)
        {
            part.Add<EnableBasedOnWeaponTier>(enabler => (enabler.tier1, enabler.tier2, enabler.tier3, enabler.tier4, enabler.tier5) =
                (tier <= 1, tier <= 2, tier <= 3, tier <= 4, true));
            return part;
        }
    }

    /// <summary>Shows the tool with the chosen number of stars.</summary>
    sealed class ToolDisplay : Component, ITierProvider
    {
        SceneObject? tool;

        public event Action<int>? OnTierUpdate;
        public int CurrentTier { get; private set; }

        public void Choose(int tier)
        {
            // Set before the event, so that a listener that reads CurrentTier instead of the
            // argument gets the new value too.
            CurrentTier = tier;
            OnTierUpdate?.Invoke(tier);
            // Null on the first choice. Choosing the same tier again isn't skipped: it also makes
            // a new tool.
            tool?.Destroy();
            var services = Object.Scene!.Container.CreateSubContainer(
                container => container.Install<AbilityLogicInstaller>(new CombatEquipmentInstance(representation: null, new EquipmentProgress(tier, level: 1, xp: 0))));
            tool = services.Instantiator.Copy(World.Resources.Load<SceneObject>(ToolTemplate), Transform.Find("Place"));
        }
    }
}

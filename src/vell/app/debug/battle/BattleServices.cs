using Vell.Arena;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Creates a complete battle without a board and an intro, for pages that show the battle's controls.</summary>
static class BattleServices
{
    /// <summary>The player's three aliens and the enemy's two.</summary>
    static readonly (string Alien, int Level, int Stars)[] playerTeam = [("quillix", 22, 4), ("lumbell", 14, 3), ("bolgrum", 9, 2)];
    static readonly (string Alien, int Level, int Stars)[] enemyTeam = [("rhamok", 18, 3), ("noctuvo", 16, 3)];

    /// <summary>Adds a battle to a scene that has the game's services. It lives as long as the object that carries the returned context.</summary>
    public static ObjectContext AddBattle(Scene scene)
    {
        var line = scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine");
        return scene.Container.Instantiator.CopyWithContext<BattleHUD>(line, parent: null, Install).GetInParents<ObjectContext>()!;
    }

    const string BackingTemplate = "Prefabs/Gallery/Backing";

    /// <summary>
    /// Replaces the background of the board, through which the battle asks for the controls to be hidden. It draws nothing, as the page has its
    /// own background.
    /// </summary>
    [Template(BackingTemplate)]
    static void BuildBacking(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Background);
        node.Add<TileBackingUI>(backing => (backing.Canvas, backing.tileArea) = (node.Object.Get<Canvas>()!, node.UIRect));
    }

    /// <summary>Uses the main camera both for the fight and for the tiles.</summary>
    static MatchCameraProvider CreateCameraProvider(Container container)
    {
        var cameras = container.Instantiator.Create<MatchCameraProvider>();
        cameras.combatCamera = cameras.tileCamera = Camera.Main!;
        return cameras;
    }

    static void Install(Container container)
    {
        container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single();
        container.Bind<IEncounterInstance>().ToMethod(static context => CreateEncounter(context.Container, World.Current.Resources)).Single();
        container.Install<SimulatedBattleInstaller>();

        container.Bind<LoadingPanel>().ToComponentOfTemplate("Prefabs/UI/LoadingPanel").Single();
        container.Bind<PausePanel>().ToComponentOfTemplate("Prefabs/UI/PausePanel").Single();
        container.Bind<MatchCameraProvider>().ToMethod(static context => CreateCameraProvider(context.Container)).Single();
        container.Bind<TileBackingUI>().ToComponentOfTemplate(BackingTemplate).Single();
        container.Bind<CombatCameraFocusSystem>().Single();
        container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        container.Install<BattleHudInstaller>();
    }

    static MutableEncounterInstance CreateEncounter(Container container, Resources resources)
    {
        var aliens = resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork");
        var heroes = resources.LoadAll<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter");
        var hero = container.Resolve<CharacterInstanceRecipe.FactoryFromBase>()
            .Create(heroes.First(hero => hero.BaseID == "vell"), starTier: 3, level: 5, boostLevels: null);
        var profile = resources.Load<AIProfile>("ScriptableObjects/AI/ProfileSteady");
        var recipes = container.Resolve<AlienInstanceRecipe.FactoryFromBase>();
        return new()
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = new(difficulty: 0, [new(hero, aiProfiles: null, swapLogic: null)], CreateAliens(playerTeam)),
            // One profile for each of the enemy's aliens.
            RightTeam = new(difficulty: 0, [new(hero, [profile, profile], swapLogic: null)], CreateAliens(enemyTeam)),
        };

        IEnumerable<AlienInstanceRecipe> CreateAliens((string Alien, int Level, int Stars)[] team) => team.Select(member =>
            recipes.Create(aliens.First(alien => alien.BaseID == member.Alien), archetypeId: "0", member.Stars, member.Level));
    }
}

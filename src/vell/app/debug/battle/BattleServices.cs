using Vell.Arena;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>Creates a complete duel without board and intro, for pages that show the battle's controls.</summary>
static class BattleServices
{
    /// <summary>The player's three aliens and the enemy's two, the same as in the drawn designs of the screens.</summary>
    static readonly (string Alien, int Level, int Stars)[] players = [("quillix", 22, 4), ("lumbell", 14, 3), ("bolgrum", 9, 2)];
    static readonly (string Alien, int Level, int Stars)[] enemies = [("rhamok", 18, 3), ("noctuvo", 16, 3)];

    /// <summary>Adds a duel to a scene that has the game's services. It lives as long as the object that carries the returned context.</summary>
    public static ObjectContext AddBattle(Scene scene)
    {
        var line = scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine");
        return scene.Container.Instantiator.CopyWithContext<BattleHUD>(line, null, Install).GetInParents<ObjectContext>()!;
    }

    const string Backing = "Prefabs/Gallery/Backing";

    /// <summary>Handles requests to hide the controls and show more of the fight. It draws nothing, as the page has its own background.</summary>
    [Template(Backing)]
    static void BuildBacking(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Background);
        node.Add<TileBackingUI>(backing => (backing.Canvas, backing.tileArea) = (node.Object.Get<Canvas>()!, node.UIRect));
    }

    /// <summary>Uses the main camera both for the fight and for the tiles.</summary>
    static MatchCameraProvider Cameras(Container container)
    {
        var cameras = container.Instantiator.Create<MatchCameraProvider>();
        cameras.combatCamera = cameras.tileCamera = Camera.Main!;
        return cameras;
    }

    static void Install(Container container)
    {
        container.Bind<MatchSoundManager>().ToComponentOfTemplate(MatchSoundManager.Template).Single();
        container.Bind<IEncounterInstance>().ToMethod(static context => Encounter(context.Container, World.Current.Resources)).Single();
        container.Install<SimulatedBattleInstaller>();

        container.Bind<LoadingPanel>().ToComponentOfTemplate("Prefabs/UI/LoadingPanel").Single();
        container.Bind<PausePanel>().ToComponentOfTemplate("Prefabs/UI/PausePanel").Single();
        container.Bind<MatchCameraProvider>().ToMethod(static context => Cameras(context.Container)).Single();
        container.Bind<TileBackingUI>().ToComponentOfTemplate(Backing).Single();
        container.Bind<CombatCameraFocusSystem>().Single();
        container.Bind<BattleHUD>().ToComponentOfTemplate(BattleHUD.Template).Single().Eager();
        container.Install<BattleHudInstaller>();
    }

    static MutableEncounterInstance Encounter(Container container, Resources resources)
    {
        var aliens = resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork");
        var heroes = resources.LoadAll<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter");
        var hero = container.Resolve<CharacterInstanceRecipe.FactoryFromBase>()
            .Create(heroes.First(hero => hero.BaseID == "vell"), 3, 5, null);
        var profile = resources.Load<AIProfile>("ScriptableObjects/AI/ProfileSteady");
        var recipes = container.Resolve<AlienInstanceRecipe.FactoryFromBase>();
        return new()
        {
            EncounterSource = new EncounterSourceAdHoc(null!, null!),
            LeftTeam = new(0, [new(hero, null, null)], Team(players)),
            RightTeam = new(0, [new(hero, [profile, profile], null)], Team(enemies)),
        };

        IEnumerable<AlienInstanceRecipe> Team((string Alien, int Level, int Stars)[] team) => team.Select(member =>
            recipes.Create(aliens.First(alien => alien.BaseID == member.Alien), "0", member.Stars, member.Level));
    }
}

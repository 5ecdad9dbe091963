using Vell.Arena;
using Vell.Game.BattleUi;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.App.Debug;

/// <summary>A whole duel without board and intro, for those who want to see its controls at work.</summary>
static class BattleServices
{
    /// <summary>The player's three and the enemy's two, as the drawn screens show them.</summary>
    static readonly (string Alien, int Level, int Stars)[] players = [("quillix", 22, 4), ("lumbell", 14, 3), ("bolgrum", 9, 2)];
    static readonly (string Alien, int Level, int Stars)[] enemies = [("rhamok", 18, 3), ("noctuvo", 16, 3)];

    /// <summary>Puts a duel into a scene that has the game's services; it lives as long as the object that carries its context.</summary>
    public static ObjectContext Open(Scene scene)
    {
        var line = scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine");
        return scene.Container.Instantiator.CopyWithContext<BattleHUD>(line, null, Install).GetInParents<ObjectContext>()!;
    }

    const string Backing = "Prefabs/Gallery/Backing";

    /// <summary>Says who wants to see more of the fight; what lies behind the board is the page's.</summary>
    [Template(Backing)]
    static void BuildBacking(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Ground);
        node.Add<TileBackingUI>(backing => (backing.Canvas, backing.tileArea) = (node.Object.Get<Canvas>()!, node.UIRect));
    }

    /// <summary>One films it all.</summary>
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
        container.Bind<MatchCameraProvider>().ToMethod(static made => Cameras(made.Container)).Single();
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

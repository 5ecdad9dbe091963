/*
 * Builds a world in which combat can be tested frame by frame. The shorter constructors fill in
 * defaults and lead to the last one, which prepares content, creates the world, loads a scene
 * whose container gets the combat bindings, and then chooses a fighter for each team. Tests spawn
 * logic, advance time with Step and read the state through Left, Right and Container. The log is
 * collected from the start, and Dispose fails the test if it has an error or exception.
 */
using Vell.App.Debug;
using Vell.Framework.Localization;
using Vell.Framework.Presentation;
using Vell.Game.Board;
using Vell.Game.WorldMap;
using Vell.Arena;
using Vell.Tests.Model;

namespace Vell.Tests.Arena;

/// <summary>An action responder that records each call and the alien that it belongs to.</summary>
sealed class ArenaProbe : Component, IActionResponder
{
    /// <summary>
    /// Tests compare this with a team's aliens to find out for which one the logic was spawned. It
    /// can stay null, as the injection is optional.
    /// </summary>
    [InjectOptional] public readonly CombatTorkInstance? Tork;

    /// <summary>
    /// A call without an argument is recorded as null, so the count is the number of calls.
    /// </summary>
    public List<IVantrelWrapper?> Calls { get; } = [];

    public void DispatchEvent(IVantrelWrapper? extras) => Calls.Add(extras);
}

/// <summary>An alien in one of its forms.</summary>
readonly record struct TestFighter(string Alien, string Form = "");

/// <summary>Two teams, each with a hero and two aliens, without players, a window or a running match.</summary>
sealed class TestArena : IDisposable
{
    /// <summary>The path of a template with an <see cref="ArenaProbe"/>.</summary>
    public const string Logic = "Test/Logic";

    /// <param name="files">Content that is added to the game's own, or replaces it.</param>
    public TestArena(params (string File, string Text)[] files) : this(seed: 1, files) { }

    /// <inheritdoc cref="TestArena(ValueTuple{string, string}[])"/>
    public TestArena(int seed, params (string File, string Text)[] files) : this(seed, stadium: null, files) { }

    /// <inheritdoc cref="TestArena(ValueTuple{string, string}[])"/>
    /// <param name="stadium">Null for a match without any shots.</param>
    public TestArena(int seed, IStadiumProvider? stadium, params (string File, string Text)[] files)
        : this(seed, stadium, new("AlienRhamok"), new("AlienRhamok"), files) { }

    /// <summary>
    /// The other constructors end here, by default with seed 1, no stadium and the same alien on
    /// both sides.
    /// </summary>
    public TestArena(int seed, IStadiumProvider? stadium, TestFighter left, TestFighter right, params (string File, string Text)[] files)
    {
        // The probe's template is part of each arena's content, so a test can name Logic without
        // adding a file.
        var content = new TestContent([(Logic + ".json", """{ "type": "ArenaProbe" }"""), .. files]);
        World = new(new ManualClock(), seed) { Resources = new(ContentFolder.Default, content) };
        // Subscribed before the scene is loaded, so that errors during its installation also make
        // Dispose fail.
        World.Log.OnEntry += entry => Log.Add(entry);
        World.Scenes.Register(new("Arena", _ => { })
        {
            // The scene's own set-up is empty. What the arena contains comes from the bindings
            // made here while the scene loads.
            Install = container =>
            {
                if (stadium != null) container.Bind<IStadiumProvider>().ToInstance(stadium);
                Install(container, left, right);
            },
        });
        Container = World.Scenes.Load("Arena").Container;
        System = Container.Resolve<CombatSystem>();
        // Left and Right read System, so this must come after it is resolved. No match is running
        // that would choose the fighters, and LeftTork and RightTork rely on a choice.
        foreach (var team in (TeamFacade[])[Left, Right]) team.CombatTeam.SetCurrentCombatTorkInstance(team.CombatTeam.TorkInstances[0]);
    }

    public World World { get; }
    public Container Container { get; }
    public CombatSystem System { get; }
    public List<LogEntry> Log { get; } = [];
    public TeamFacade Left => System.LeftTeamFacade;
    public TeamFacade Right => System.RightTeamFacade;
    /// <summary>
    /// Read anew on each access: after a swap this is the new alien, so a test that needs the old
    /// one must keep it in a variable.
    /// </summary>
    public CombatTorkInstance LeftTork => Left.CombatTeam.CurrentCombatTorkInstance.Current!;
    public CombatTorkInstance RightTork => Right.CombatTeam.CurrentCombatTorkInstance.Current!;

    /// <summary>Runs frames, of which one second has 30.</summary>
    public void Step(int frames = 1)
    {
        // Each frame lasts a thirtieth of a second, so Step(300) lets ten seconds pass.
        for (int i = 0; i < frames; i++) World.Frame(1 / 30d);
    }

    public VellTileData Tile(string name) => World.Resources.Load<VellTileData>("ScriptableObjects/Tiles/" + name);

    /// <summary>Spawns combat logic with a component of the given type for the left team.</summary>
    public T Spawn<T>(Action<SceneObject>? prepare = null) where T : Component, new()
    {
        // The callback runs before the component is added, so whatever it puts on the template is
        // already there.
        var template = new SceneObject(typeof(T).Name);
        prepare?.Invoke(template);
        template.Add<T>();
        // Spawning copies the template, so the component is taken from the spawned object. Changes
        // to the template would no longer reach it.
        return Left.CombatTeam.SpawnCombatLogic(template, visuals: null).Get<T>()!;
    }

    public void Dispose()
    {
        // The world goes first, so that errors logged while it shuts down are found too. Warnings
        // are tolerated.
        World.Dispose();
        Assert.DoesNotContain(Log, entry => entry.Type is LogType.Error or LogType.Exception);
    }

    static void Install(Container container, TestFighter left, TestFighter right)
    {
        var resources = World.Current.Resources;
        var constants = resources.Load<GameConstantsScriptable>("GameConstants");
        container.Bind<GameConstantsScriptable>().ToInstance(constants);
        // The combat system takes its teams from this encounter, which has no scene to go to
        // afterwards.
        container.Bind<IEncounterInstance>().ToInstance(new MutableEncounterInstance
        {
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = CreateTeam(resources, constants, left),
            RightTeam = CreateTeam(resources, constants, right),
        });
        container.Bind<LocalizationHelper>().ToInstance(TestTexts.CreateHelper(("health_number_message_dodge", "Missed!")));
        container.Bind<BoostDescriptionService>().Single();
        container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        container.Bind<TileManager>().ToInstance(new());
        // One board serves both its class and its interfaces, so matches that a test makes on it
        // reach the combat code.
        container.Bind<SimulatedBoard>().AndInterfaces().Single();
        container.Install<ActionResponderSystemBaseInstaller>();
        container.Install<WeaponInstanceRecipeFactoryInstaller>();
        container.Install<ArenaRulesInstaller>();
    }

    static EncounterTeam CreateTeam(Resources resources, GameConstantsScriptable constants, TestFighter fighter)
    {
        var vell = resources.Load<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter/Production/CharacterVell");
        var hero = new CharacterInstanceRecipe.FactoryFromBase(new(constants), TestTexts.CreateHelper()).Create(vell, starTier: 5, level: 1, boostLevels: [1, 1, 1]);
        // The fighter's name is part of the path, so it must be the name of an asset in this
        // folder.
        var alien = resources.Load<AlienBaseScriptable>("ScriptableObjects/BaseTork/Production/" + fighter.Alien);
        const int AlienCount = 2, Stars = 3, Level = 10;
        // Both aliens share a base and a form, but each has its own recipe. The second one is
        // there for swaps.
        return new(difficulty: 0, [new(hero, aiProfiles: null, swapLogic: null)], Enumerable.Range(0, AlienCount).Select(_ => new AlienInstanceRecipe
        {
            Representation = new AlienRepresentation(fighter.Alien, "", "", alien),
            Progress = new AlienProgress(Stars, Level, xp: 0, fighter.Form),
            Stats = new AlienStats.Factory(constants).Create(alien, Stars, Level, characterInstance: null),
        }));
    }
}

using Vell.Framework.Localization;
using Vell.Game.Battle;
using Vell.Game.BattleUi;
using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>The outcome and the course of a simulated battle.</summary>
public readonly record struct BattleReport(bool HasEnded, bool PlayerWon, float Seconds, BattleCourse Course);

/// <summary>
/// Simulates one battle by the game's own rules, without a window, sound or a board. The same seed gives the same battle.
/// </summary>
public sealed class SimulatedBattle : IDisposable
{
    public const double FrameLength = 1 / 30d;
    const string SceneName = "Battle";
    const float MaxSeconds = 15 * 60;

    /// <param name="resources">May be shared by successive battles on the same thread.</param>
    /// <param name="habits">How the player plays, on the left side. Null if nobody plays there.</param>
    public SimulatedBattle(Resources resources, IEncounterInstance encounter, Habits? habits, int seed)
    {
        World = new(new ManualClock(), Seeds.Scramble(seed)) { Resources = resources };
        World.Log.OnEntry += Entries.Add;
        World.Scenes.Register(new(SceneName, scene => Build(scene, habits)) { Install = container => Install(container, encounter, habits) });
        System = World.Scenes.Load(SceneName).Container.Resolve<VellCombatSystem>();
    }

    public World World { get; }
    public VellCombatSystem System { get; }
    public List<LogEntry> Entries { get; } = [];

    /// <summary>Runs the battle to its end, or until it has taken too long.</summary>
    public BattleReport Play()
    {
        var outcome = System.StartCombat();
        // The report begins with the fight, after the teams have entered.
        while (IsRunning() && System.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat) Step();
        var watcher = new BattleWatcher(World, System);
        while (IsRunning())
        {
            Step();
            watcher.Watch();
        }
        bool playerWon = outcome.IsResolved() && outcome.Result.matchSummary.PlayerWon;
        return new(!outcome.IsPending(), playerWon, watcher.Seconds, watcher.GetCourse(playerWon));

        bool IsRunning() => outcome.IsPending() && World.Time.Now < MaxSeconds;
    }

    /// <summary>Runs one frame.</summary>
    public void Step() => World.Frame(FrameLength);

    public void Dispose() => World.Dispose();

    static void Build(Scene scene, Habits? habits)
    {
        scene.Add(Copier.Copy(scene.World.Resources.Load<SceneObject>("Prefabs/CombatSystem/BattleLine")));
        if (habits != null) scene.Create("Player").Add<SimulatedPlayer>();
    }

    static void Install(Container container, IEncounterInstance encounter, Habits? habits)
    {
        var resources = World.Current.Resources;
        container.Bind<IEncounterInstance>().ToInstance(encounter);
        if (habits != null) container.Bind<Habits>().ToInstance(habits);
        container.Bind<GameConstantsScriptable>().ToInstance(resources.Load<GameConstantsScriptable>("GameConstants"));
        container.Bind<IAssetRetrievalService>().To<AssetRetrievalService>().Single();
        container.Bind<LocalizationHelper>().ToInstance(SimulatedTexts.CreateHelper());
        container.Bind<BoostDescriptionService>().Single();
        // Silent, because there is no audio player.
        container.Bind<MatchSoundManager>().ToNewComponentOnNewObject().Single();
        container.Install<ActionResponderSystemBaseInstaller>();
        container.Install<SimulatedBattleInstaller>();
    }
}

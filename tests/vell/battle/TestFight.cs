using Kestra.Vantrel.Util.Lenses;
using Vell.App.Debug;
using Vell.Balance;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Tests.Battle;

/// <summary>A battle that stands at the beginning of its fight. Nobody plays either side.</summary>
sealed class TestFight : IDisposable
{
    [ThreadStatic] static Teams? teams;

    readonly SimulatedBattle battle;

    /// <param name="left">The base ids of the player's aliens.</param>
    public TestFight(string left = "rhamok", string right = "rhamok", int stars = 3, Action<MutableEncounterInstance>? prepare = null, bool begin = true)
    {
        teams ??= new(new(ContentFolder.Default));
        Encounter = teams.Encounter(new(1, Habits.Average, Fighters(left, stars), Fighters(right, stars)));
        if (prepare != null)
            using (new World { Resources = teams.Resources }) prepare(Encounter);
        battle = new(teams.Resources, Encounter, null, seed: 1);
        AiPause = System.RequestAis();
        System.StartCombat();
        if (!begin) return;
        StepUntil(() => Phase == VellCombatPhase.Combat);
        // What the first aliens did when they entered shall be over.
        Seconds(3);
        foreach (var side in Enum.GetValues<Side>()) Health(side).SetValue(int.MaxValue);
    }

    public MutableEncounterInstance Encounter { get; }

    /// <summary>Finish it to let the computer play.</summary>
    public Lens AiPause { get; }

    /// <summary>Set by tests in which something fails on purpose.</summary>
    public bool ExpectsErrors { get; init; }
    public World World => battle.World;
    public VellCombatSystem System => battle.System;
    public SimulatedBoard Board => Resolve<SimulatedBoard>();
    public VellAbilityManager Abilities => Resolve<VellAbilityManager>();
    public VellCombatPhase Phase => System.CombatPhaseManager.EncounterInfo.Current.Phase;

    public T Resolve<T>() where T : class => World.Scenes.Loaded[0].Container.Resolve<T>();
    public VellCharacterBattleController Fighter(Side side) => System.GetCharacterControllerForSide(side);
    public Meter Health(Side side) => System.GetTeamFacadeForSide(side).CombatTeam.TeamHealth;
    public VellTileData Tile(string name) => World.Resources.Load<VellTileData>("ScriptableObjects/Tiles/" + name);

    /// <summary>Uses an ability at once, whoever else can do it.</summary>
    public VellAbility Use(Side side, string ability)
    {
        var team = side == Side.Left ? Encounter.LeftTeam : Encounter.RightTeam;
        var asset = World.Resources.Load<VellAbilityScriptable>("ScriptableObjects/Abilities/" + ability);
        var used = Resolve<VellAbility.Factory>().Create(asset, team.Aliens[0], side, tier: 3);
        used.RunAbility(new());
        return used;
    }

    /// <summary>Gives the side's fighter a buff with these effects, by his own stats.</summary>
    public void GiveBuff(Side side, int seconds, Action<SceneObject> addEffects)
    {
        var buff = new SceneObject("Buff");
        buff.Add<VellBuff>(buff => (buff._durationInSeconds._baseValue, buff.displayText) = (seconds, false));
        addEffects(buff);
        Resolve<BuffManager>().SpawnBuff(side, Fighter(side).Stats, buff);
    }

    public void Seconds(float seconds)
    {
        for (float until = World.Time.Now + seconds; World.Time.Now < until;) battle.Step();
    }

    public void StepUntil(Func<bool> condition)
    {
        for (int frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 3000, "This never happens");
            battle.Step();
        }
    }

    static Fighter[] Fighters(string names, int stars) => [.. names.Split(' ').Select(name => new Fighter(teams!.IndexOf(name), 12, stars, 0))];

    public void Dispose()
    {
        battle.Dispose();
        if (ExpectsErrors) return;
        Assert.DoesNotContain(battle.Entries, entry => entry.Type is LogType.Error or LogType.Exception or LogType.Assert);
    }
}

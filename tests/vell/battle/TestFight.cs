using System.Runtime.CompilerServices;
using Kestra.Vantrel.Util.Lenses;
using Vell.App.Debug;
using Vell.Balance;
using Vell.Game.Battle;
using Vell.Game.WorldMap;

namespace Vell.Tests.Battle;

/// <summary>A simulated battle at the beginning of its fight, in which nobody plays either side.</summary>
sealed class TestFight : IDisposable
{
    /// <summary>Shared by all fights on the same thread, because loading the assets takes long.</summary>
    [ThreadStatic] static Teams? teams;

    readonly SimulatedBattle battle;

    /// <param name="left">The base IDs of the player's aliens, separated by spaces.</param>
    /// <param name="right">The base IDs of the enemy's aliens.</param>
    /// <param name="prepare">Changes the teams before the battle begins.</param>
    /// <param name="waitsForFight">False if the test begins with the intro of the battle.</param>
    public TestFight(string left = "rhamok", string right = "rhamok", int stars = 3, Action<MutableEncounterInstance>? prepare = null, bool waitsForFight = true)
    {
        teams ??= new(new(ContentFolder.Default));
        // Only the aliens matter here: the seed and the player's habits have no effect on the teams.
        Encounter = teams.CreateEncounter(new(Seed: 1, Habits.Average, Fighters(left, stars), Fighters(right, stars)));
        if (prepare != null)
            using (new World { Resources = teams.Resources }) prepare(Encounter);
        battle = new(teams.Resources, Encounter, habits: null, seed: 1);
        // Despite its name, this stops the AI of both sides.
        AiPause = System.RequestAis();
        System.StartCombat();
        if (!waitsForFight) return;
        StepUntil(() => Phase == VellCombatPhase.Combat);
        // Waits until the abilities that the first aliens use when they enter are over, and makes up for their damage.
        RunSeconds(3);
        foreach (var side in Enum.GetValues<Side>()) Health(side).SetValue(int.MaxValue);
    }

    public MutableEncounterInstance Encounter { get; }

    /// <summary>Keeps the AI from playing until this lens is finished.</summary>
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

    /// <summary>Uses an ability at once, even if the side's alien doesn't have it.</summary>
    public VellAbility UseAbility(Side side, string ability)
    {
        var team = side == Side.Left ? Encounter.LeftTeam : Encounter.RightTeam;
        var asset = World.Resources.Load<VellAbilityScriptable>("ScriptableObjects/Abilities/" + ability);
        var usedAbility = Resolve<VellAbility.Factory>().Create(asset, team.Aliens[0], side, tier: 3);
        usedAbility.RunAbility(new());
        return usedAbility;
    }

    /// <summary>Gives the side's fighter a buff with the given effects, based on the fighter's own stats.</summary>
    public void GiveBuff(Side side, int seconds, Action<SceneObject> addEffects)
    {
        var buff = new SceneObject("Buff");
        buff.Add<VellBuff>(buff => (buff._durationInSeconds._baseValue, buff.displayText) = (seconds, false));
        addEffects(buff);
        Resolve<BuffManager>().SpawnBuff(side, Fighter(side).Stats, buff);
    }

    public void RunSeconds(float seconds)
    {
        for (float until = World.Time.Now + seconds; World.Time.Now < until;) battle.Step();
    }

    public void StepUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string? text = null)
    {
        for (int frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 3000, $"Not true within {frames} frames: {text}");
            battle.Step();
        }
    }

    static Fighter[] Fighters(string names, int stars) => [.. names.Split(' ').Select(name => new Fighter(teams!.IndexOf(name), Level: 12, stars, Form: 0))];

    public void Dispose()
    {
        battle.Dispose();
        if (ExpectsErrors) return;
        Assert.DoesNotContain(battle.Entries, entry => entry.Type is LogType.Error or LogType.Exception or LogType.Assert);
    }
}

using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>Creates teams of any aliens, whether a player owns them or not.</summary>
public sealed class Teams
{
    readonly GameConstantsScriptable constants;

    public Teams(Resources resources)
    {
        Resources = resources;
        // Loading needs a world, but the loaded assets can be used without it.
        using var world = new World { Resources = resources };
        constants = resources.Load<GameConstantsScriptable>("GameConstants");
        Aliens = resources.LoadAll<AlienBaseScriptable>("ScriptableObjects/BaseTork");
    }

    public Resources Resources { get; }

    /// <summary>All aliens that can be collected, in a stable order.</summary>
    public IReadOnlyList<AlienBaseScriptable> Aliens { get; }

    public int IndexOf(string baseId) => Enumerable.Range(0, Aliens.Count).First(i => Aliens[i].BaseID == baseId);

    /// <summary>Returns the number of stars that aliens of the level usually have.</summary>
    public int StarsFor(int level) => constants.GetTorkStarTierForDifficultyRating(level);

    /// <summary>Creates a bout against the computer as it usually plays at the level. Above level 20, the player also has a good hero.</summary>
    public BattleSetup CreateBout(int seed, int level, Fighter[] players, Fighter[] opponents) =>
        new(seed, Habits.Average, players, opponents, MannerFor(level), HeroStars: level > 20 ? StarsFor(level) : 0);

    /// <summary>Returns how the computer plays at the level. It gets better with each star, as players do.</summary>
    string MannerFor(int level) => StarsFor(level) switch
    {
        < 3 => "Steady",
        3 => "Keen",
        4 => "Sharp",
        _ => "Fierce",
    };

    public MutableEncounterInstance CreateEncounter(BattleSetup bout)
    {
        using var world = new World { Resources = Resources };
        // The leader doesn't fight, but determines how the computer plays.
        var leader = new CombatCharacterInstanceRecipe(null!, bout.Leader?.AIProfiles ?? UsualProfiles(bout), bout.Leader?.AiSwapInfo ?? UsualSwaps(bout));
        return new()
        {
            EncounterSource = new EncounterSourceAdHoc(null!, null!),
            LeftTeam = new(0, [], bout.Players.Select(fighter => Recipe(fighter, Hero(bout.HeroStars)))),
            RightTeam = new(0, [leader], bout.Opponents.Select(fighter => Recipe(fighter, null))),
        };
    }

    IAIProfile[] UsualProfiles(BattleSetup bout)
    {
        var profile = Resources.Load<AIProfile>("ScriptableObjects/AI/Profile" + bout.Manner);
        return [.. bout.Opponents.Select(_ => profile)];
    }

    /// <summary>Changes aliens at certain levels of health, as most authored opponents do, so that each alien gets its share of the bout.</summary>
    static AiSwapInfo UsualSwaps(BattleSetup bout) => new() { SwapsByHealth = true, HealthSwapMilestones = bout.Opponents.Count > 2 ? [.66f, .33f] : [.5f] };

    CharacterInstanceRecipe? Hero(int stars)
    {
        if (stars == 0) return null;
        var vell = Resources.Load<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter/Production/CharacterVell");
        return new CharacterInstanceRecipe.FactoryFromBase(new(constants), SimulatedTexts.Helper()).Create(vell, stars, 1, null);
    }

    AlienInstanceRecipe Recipe(Fighter fighter, CharacterInstanceRecipe? hero)
    {
        var alien = Aliens[fighter.Alien];
        return new()
        {
            Representation = new AlienRepresentation(alien.BaseID, "", "", alien),
            Progress = new AlienProgress(fighter.Stars, fighter.Level, xp: 0, fighter.Form.ToString()),
            Stats = new AlienStats.Factory(constants).Create(alien, fighter.Stars, fighter.Level, hero),
        };
    }
}

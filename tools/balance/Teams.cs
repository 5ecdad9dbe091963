using Vell.Game.WorldMap;

namespace Vell.Balance;

/// <summary>Creates battles between teams of any aliens, whether a player owns them or not.</summary>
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

    /// <summary>The highest level that an alien can reach.</summary>
    public int MaxLevel => constants.GetMaxAlienLevel(constants.MaxTorkStarTier);

    public int IndexOf(string baseId) => Enumerable.Range(0, Aliens.Count).First(i => Aliens[i].BaseID == baseId);

    /// <summary>Returns the number of stars that aliens of the level usually have.</summary>
    public int GetUsualStars(int level) => constants.GetTorkStarTierForDifficultyRating(level);

    /// <summary>
    /// Creates a battle against the computer as it usually plays at the level. Above level 20, the player also has a hero, with as many stars as the
    /// aliens usually have.
    /// </summary>
    public BattleSetup CreateBattle(int seed, int level, Fighter[] playerAliens, Fighter[] opponentAliens) =>
        new(seed, Habits.Average, playerAliens, opponentAliens, GetAiProfile(level), HeroStars: level > 20 ? GetUsualStars(level) : 0);

    /// <summary>Returns the profile by which the computer plays at the level. From the third star on, it gets better with each, as players do.</summary>
    string GetAiProfile(int level) => GetUsualStars(level) switch
    {
        < 3 => "Steady",
        3 => "Keen",
        4 => "Sharp",
        _ => "Fierce",
    };

    public MutableEncounterInstance CreateEncounter(BattleSetup setup)
    {
        using var world = new World { Resources = Resources };
        // The leader needs no character, because only the aliens fight. It determines how the computer plays.
        var leader = new CombatCharacterInstanceRecipe(
            characterRecipe: null!, setup.Leader?.AIProfiles ?? LoadProfiles(setup), setup.Leader?.AiSwapInfo ?? GetUsualSwaps(setup));
        return new()
        {
            // No scene follows the battle.
            EncounterSource = new EncounterSourceAdHoc(sceneToAdvanceTo: null, sceneToAbortTo: null),
            LeftTeam = new(difficulty: 0, [], setup.PlayerAliens.Select(fighter => CreateAlien(fighter, CreateHero(setup.HeroStars)))),
            RightTeam = new(difficulty: 0, [leader], setup.OpponentAliens.Select(fighter => CreateAlien(fighter, hero: null))),
        };
    }

    /// <summary>Returns the same profile for each opposing alien.</summary>
    IAIProfile[] LoadProfiles(BattleSetup setup)
    {
        var profile = Resources.Load<AIProfile>("ScriptableObjects/AI/Profile" + setup.AiProfile);
        return [.. setup.OpponentAliens.Select(_ => profile)];
    }

    /// <summary>Swaps aliens at certain shares of health, as most opponents of the star map do, so that each alien gets its share of the battle.</summary>
    static AiSwapInfo GetUsualSwaps(BattleSetup setup) => new() { SwapsByHealth = true, HealthSwapMilestones = setup.OpponentAliens.Count > 2 ? [.66f, .33f] : [.5f] };

    CharacterInstanceRecipe? CreateHero(int stars)
    {
        if (stars == 0) return null;
        var vell = Resources.Load<CharacterBaseScriptable>("ScriptableObjects/BaseCharacter/Production/CharacterVell");
        return new CharacterInstanceRecipe.FactoryFromBase(new(constants), SimulatedTexts.CreateHelper()).Create(vell, stars, level: 1, boostLevels: null);
    }

    AlienInstanceRecipe CreateAlien(Fighter fighter, CharacterInstanceRecipe? hero)
    {
        var alien = Aliens[fighter.Alien];
        return new()
        {
            Representation = new AlienRepresentation(alien.BaseID, localizedDescription: "", localizedTitle: "", alien),
            Progress = new AlienProgress(fighter.Stars, fighter.Level, xp: 0, fighter.Form.ToString()),
            Stats = new AlienStats.Factory(constants).Create(alien, fighter.Stars, fighter.Level, hero),
        };
    }
}

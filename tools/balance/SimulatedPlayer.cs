using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.Balance;

/// <summary>
/// Plays the left side with the given habits: makes a move every few seconds, preferably with the tiles that the fight needs, uses full
/// abilities after a moment, and swaps aliens whenever the swap meter is full.
/// </summary>
public sealed class SimulatedPlayer : Component
{
    const int MaxMatch = 5, MinMatch = 3;

    /// <summary>Below this share of the team's health, the player looks for healing tiles. The share declines in the course of the fight.</summary>
    const float LowHealth = .25f;

    /// <summary>The number of seconds after which the player no longer looks for healing tiles, but only tries to win.</summary>
    const float MaxHealingSeconds = 240;

    /// <summary>How much the player's skill varies from battle to battle.</summary>
    const float SkillVariation = .15f;

    [Inject] readonly Habits habits = null!;
    [Inject] readonly SimulatedBoard board = null!;
    [Inject] readonly TileManager tiles = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilities = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly Game.WorldMap.IEncounterInstance encounter = null!;

    /// <summary>The times at which the meters of the three abilities and, as the last entry, the swap meter became full. -1 if they aren't full.</summary>
    readonly float[] fullTimes = [-1, -1, -1, -1];

    /// <summary>Above 1 if the player is slower and finds less than usual in this battle, below 1 if it is the other way round.</summary>
    float handicap;
    float secondsUntilMove;
    Routine? swap;

    protected override void Start()
    {
        // Adds several random numbers, because their sum is near the middle most of the time. The deviation is between -3 and 3.
        float deviation = (World.Random.Value + World.Random.Value + World.Random.Value - 1.5f) * 2;
        handicap = 1 + deviation * SkillVariation;
        secondsUntilMove = habits.SecondsPerMove * handicap;
    }

    protected override void Frame()
    {
        if (combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat || board.IsLocked) return;
        UseAbilities();
        SwapAliens();
        secondsUntilMove -= World.Time.Delta;
        if (secondsUntilMove > 0) return;
        secondsUntilMove += habits.SecondsPerMove * handicap * World.Random.Range(.7f, 1.3f);
        Move();
    }

    void Move()
    {
        board.Match(World.Random.Value < habits.FindsMatch / handicap ? FindWantedTile() : GetRandomTile(), ChooseCount());
        while (World.Random.Value < habits.Cascades) board.Match(GetRandomTile(), MinMatch);
    }

    VellTileData FindWantedTile()
    {
        float lowHealth = LowHealth * (1 - World.Time.Now / MaxHealingSeconds);
        bool needsHealing = combatSystem.LeftTeamFacade.CombatTeam.TeamHealth.PercentageValue.Current < lowHealth;
        var tile = GetRandomTile();
        // Tries several times, because every board has some tiles of each kind.
        for (int i = 0; i < 20 && !IsWanted(TileEffect.Of(tile.TileID).Kind); i++) tile = GetRandomTile();
        return tile;

        // Without a preference, the player wants healing tiles while the team needs them, and all others while it doesn't.
        bool IsWanted(TileEffectKind kind) => needsHealing || habits.WantedTiles == null ? kind == TileEffectKind.Heals == needsHealing : kind == habits.WantedTiles;
    }

    VellTileData GetRandomTile() => tiles.SystemTiles[World.Random.Range(0, tiles.SystemTiles.Count)];

    int ChooseCount()
    {
        float random = World.Random.Value;
        if (random < habits.MatchesFive) return MaxMatch;
        return random < habits.MatchesFive + habits.MatchesFour ? 4 : MinMatch;
    }

    void UseAbilities()
    {
        var meters = abilities.AbilityMeters;
        for (int i = 0; i < meters.Count; i++)
        {
            if (!TryReact(i, meters[i])) continue;
            meters[i].SetValue(0);
            abilities.ActivateAbility(Side.Left, i);
        }
    }

    void SwapAliens()
    {
        if (habits.SwapsTo == SwapChoice.Never || encounter.LeftTeam.Aliens.Count < 2 || swap is { IsDone: false } || !TryReact(^1, abilities.SwapMeter)) return;
        int newAlien = ChooseAlien();
        abilities.SetupAbilitiesForSide(Side.Left, newAlien);
        abilities.SwapMeter.SetValue(0);
        StartRoutine(ref swap, fighters.ChangeActiveForSide(Side.Left, newAlien, queued: true));
    }

    /// <summary>Returns true once the meter has been full for as long as the player needs to react. The reaction then counts as done.</summary>
    /// <param name="index">The place of the meter in <see cref="fullTimes"/>.</param>
    bool TryReact(Index index, Meter meter)
    {
        ref float fullTime = ref fullTimes[index];
        if (meter.PercentageValue.Current < 1)
        {
            fullTime = -1;
            return false;
        }
        if (fullTime < 0) fullTime = World.Time.Now;
        if (World.Time.Now - fullTime < habits.ReactsAfter) return false;
        fullTime = -1;
        return true;
    }

    /// <summary>Returns the index of the alien whose type is best, or worst, against the opponent, or the next in turn if there is no difference.</summary>
    int ChooseAlien()
    {
        var aliens = encounter.LeftTeam.Aliens;
        string opponent = combatSystem.EnemyCharacterBattleController.Representation.AlienBase.AlienType!.AlienTypeId;
        int best = -1, bestAdvantage = int.MinValue;
        for (int i = 1; i < aliens.Count; i++)
        {
            int index = (fighters.LeftIndex + i) % aliens.Count;
            int advantage = aliens[index].Representation.AlienBase.CheckRelationshopAgainstAlienTypeID(opponent) switch
            {
                AlienTypeRelationship.ADVANTAGE => 1,
                AlienTypeRelationship.DISADVANTAGE => -1,
                _ => 0,
            };
            if (habits.SwapsTo == SwapChoice.Worst) advantage = -advantage;
            if (advantage > bestAdvantage) (best, bestAdvantage) = (index, advantage);
        }
        return best;
    }
}

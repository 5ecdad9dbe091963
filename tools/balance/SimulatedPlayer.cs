using Vell.Game.Battle;
using Vell.Game.Board;

namespace Vell.Balance;

/// <summary>
/// Plays the left side with the given habits: makes a move every few seconds, preferably with the tiles that the fight needs, uses full
/// abilities after a moment, and changes the alien whenever the prism is full.
/// </summary>
public sealed class SimulatedPlayer : Component
{
    /// <summary>Below this share of the team's health, the player looks for healing tiles. The share declines in the course of the fight.</summary>
    const float Worried = .25f;

    /// <summary>The number of seconds after which the player no longer looks for healing tiles, but only tries to win.</summary>
    const float Patience = 240;

    /// <summary>How much the player's skill varies from bout to bout.</summary>
    const float FormVariation = .15f;

    [Inject] readonly Habits habits = null!;
    [Inject] readonly SimulatedBoard board = null!;
    [Inject] readonly TileManager tiles = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [Inject] readonly VellAbilityManager abilities = null!;
    [Inject] readonly VellCharacterBattleManager fighters = null!;
    [Inject] readonly Game.WorldMap.IEncounterInstance encounter = null!;

    /// <summary>The times at which the doors of the abilities and, as the last entry, the prism became full. -1 if they aren't full.</summary>
    readonly float[] fullSince = [-1, -1, -1, -1];
    float form, untilMove;
    Routine? change;

    protected override void Start()
    {
        // Adds several random numbers, because their sum is near the middle most of the time.
        float luck = (World.Random.Value + World.Random.Value + World.Random.Value - 1.5f) * 2;
        form = 1 + luck * FormVariation;
        untilMove = habits.SecondsPerMove * form;
    }

    protected override void Frame()
    {
        if (combatSystem.CombatPhaseManager.EncounterInfo.Current.Phase != VellCombatPhase.Combat || board.IsLocked) return;
        UseAbilities();
        UsePrism();
        untilMove -= World.Time.Delta;
        if (untilMove > 0) return;
        untilMove += habits.SecondsPerMove * form * World.Random.Range(.7f, 1.3f);
        Move();
    }

    void Move()
    {
        board.Match(World.Random.Value < habits.FindsMatch / form ? FindWanted() : AnyTile(), DrawCount());
        while (World.Random.Value < habits.Cascades) board.Match(AnyTile(), 3);
    }

    VellTileData FindWanted()
    {
        float lowHealth = Worried * (1 - World.Time.Now / Patience);
        bool isWorried = combatSystem.LeftTeamFacade.CombatTeam.TeamHealth.PercentageValue.Current < lowHealth;
        var tile = AnyTile();
        // Tries several times, because every board has some tiles of each kind.
        for (int i = 0; i < 20 && !IsWanted(TileEffect.Of(tile.TileID).Kind); i++) tile = AnyTile();
        return tile;

        bool IsWanted(TileEffectKind kind) => isWorried || habits.Seeks == null ? kind == TileEffectKind.Heals == isWorried : kind == habits.Seeks;
    }

    VellTileData AnyTile() => tiles.SystemTiles[World.Random.Range(0, tiles.SystemTiles.Count)];

    int DrawCount()
    {
        float draw = World.Random.Value;
        if (draw < habits.MatchesFive) return 5;
        return draw < habits.MatchesFive + habits.MatchesFour ? 4 : 3;
    }

    void UseAbilities()
    {
        var meters = abilities.AbilityMeters;
        for (int i = 0; i < meters.Count; i++)
        {
            if (!HasReacted(i, meters[i])) continue;
            meters[i].SetValue(0);
            abilities.ActivateAbility(Side.Left, i);
        }
    }

    void UsePrism()
    {
        if (habits.Changes == SwapChoice.Never || encounter.LeftTeam.Aliens.Count < 2 || change is { IsDone: false } || !HasReacted(^1, abilities.SwapMeter)) return;
        int best = ChooseAlien();
        abilities.SetupAbilitiesForSide(Side.Left, best);
        abilities.SwapMeter.SetValue(0);
        StartRoutine(ref change, fighters.ChangeActiveForSide(Side.Left, best, queued: true));
    }

    bool HasReacted(Index door, Meter meter)
    {
        ref float since = ref fullSince[door];
        if (meter.PercentageValue.Current < 1)
        {
            since = -1;
            return false;
        }
        if (since < 0) since = World.Time.Now;
        if (World.Time.Now - since < habits.ReactsAfter) return false;
        since = -1;
        return true;
    }

    /// <summary>Returns the alien whose type is best, or worst, against the opponent, or the next in turn if there is no difference.</summary>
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
            if (habits.Changes == SwapChoice.Worst) advantage = -advantage;
            if (advantage > bestAdvantage) (best, bestAdvantage) = (index, advantage);
        }
        return best;
    }
}

/*
 * Lets the player prepare in two stages: PrepareTurn waits for a move or a technique, and after a
 * move it lets the match timer run out. Meanwhile grid events call ExtendByMatch and ExtendByTap,
 * which prolong the time by shrinking bonuses. The lenses for the grid and the attack gain outlive
 * the turn: they are taken at its end and released when the next one starts. PrepareLaunch also
 * hands the chosen alien's tiles to the tile manager.
 */
using System.Collections;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>
/// The player's turn. The time on the board begins to run with the first move.
/// Instead of moving, the player may use a technique that replaces the board.
/// </summary>
public sealed class CharacterTurnController : BaseTurnController
{
    /// <summary>In seconds.</summary>
    const float PauseAfterMatching = 1;

    [Inject] readonly VellGridOutputHandler _vellMatchHandler = null!;
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly IGridAction gridAction = null!;
    [Inject] readonly MatchTimer matchTimer = null!;
    [Inject] readonly CharacterTurnControllerSettings characterTurnControllersettings = null!;
    [Inject] readonly TileManager tileManager = null!;
    [Inject] readonly AbilityProcessor abilityProcessor = null!;
    [Inject] readonly CombatSystem combatSystem = null!;

    Lens? lockAttackGain, lockGridLens;

    /// <summary>The bonuses for the next tap and the next match, as fractions of the whole time.</summary>
    float normalizedTimeToIncreaseByTapping, normalizedTimeToIncreaseByMatching;
    bool forceAdvanceTurn;

    /// <summary>Whether the player uses a technique. The opponent's techniques don't end the player's turn.</summary>
    bool IsUsingTechnique => CurrentTork.CombatAbilityGroup.CombatAbilities.Any(static technique => technique.IsInUse);

    public override void RunPrePrepareLogic()
    {
        // PrepareTurn waits until the new grid has settled before it unlocks the board.
        gridAction.DestroyGrid();
        gridAction.PopulateGrid(tilePattern: null);
    }

    public void LockBoard()
    {
        gridInfo.CellDragHandler.EndAllTouches();
        // Releases a lock that is already held. Otherwise the field would lose the old lens, and
        // nothing here could finish it any more.
        UnlockBoard();
        lockGridLens = gridAction.GridManipulation.LockGrid(lockPattern: null);
    }

    public void UnlockBoard() => LensUtilities.FlushLens(ref lockGridLens);

    protected override IPromise<LaunchChoice> PrepareLaunch()
    {
        var choice = new Deferred<LaunchChoice>();
        StartRoutine(WaitOneFrameThenSelectLaunch(choice));
        return choice;
    }

    protected override IEnumerator PrepareTurn()
    {
        yield return new PromiseYieldInstruction(gridInfo.GridEvents.BoardSettled());
        // Held since the end of the previous turn, and released only now so that matches made
        // while the board was settling fall under the lock.
        LensUtilities.FlushLens(ref lockAttackGain);
        UnlockBoard();
        matchTimer.SetMatchTime(characterTurnControllersettings.TimerTime);
        var stopTimerLens = matchTimer.RequestStopTimerLens();
        normalizedTimeToIncreaseByMatching = characterTurnControllersettings.TimeMatchIncrease;
        normalizedTimeToIncreaseByTapping = characterTurnControllersettings.TimeTapIncrease;
        forceAdvanceTurn = false;
        gridInfo.GridEvents.OnMatchHandler += ExtendByMatch;
        gridInfo.TapTileMessaging.OnTileTappedHandler += ExtendByTap;
        // Unless an ability is already running, a technique chosen during the wait stays in the
        // queue, where IsUsingTechnique can see it.
        var holdTechniquesLens = abilityProcessor.RequestDeactiveAbilityLens();

        var boardMoved = gridInfo.GridEvents.BoardMoved();
        while (boardMoved.IsPending() && !forceAdvanceTurn)
        {
            // Repeated in each frame, so that a technique whose charge changes during the wait is
            // enabled or disabled in time.
            CurrentTork.CombatAbilityGroup.ConfigurePreMatchPhase();
            if (IsUsingTechnique || combatSystem.CombatTurnManager.CheckBoutEndConditions(staminaValid: false))
            {
                matchTimer.JumpToTime(0);
                stopTimerLens.Finish();
                LockBoard();
                lockAttackGain = _vellMatchHandler.RequestLockAttackGainLens();
                // Finished only after the board and the attack gain are locked, because the
                // waiting technique can start from here on.
                holdTechniquesLens.Finish();
                // The next turn subscribes again, so a handler left attached would give each bonus
                // twice.
                StopListening();
                CurrentTork.CombatAbilityGroup.ConfigureMatchPhase();
                while (abilityProcessor.AbilityInUse) yield return null;
                yield break;
            }
            yield return null;
        }

        CurrentTork.CombatAbilityGroup.ConfigureMatchPhase();
        holdTechniquesLens.Finish();
        stopTimerLens.Finish();
        // The listeners are still attached, so bonuses can lengthen this loop.
        while (matchTimer.TimeLeftNormalized.Current > 0)
        {
            // The opponent's technique may end the bout at any moment.
            if (combatSystem.CombatTurnManager.CheckBoutEndConditions(staminaValid: false)) matchTimer.JumpToTime(0);
            yield return null;
        }
        // Late matches still count until the attack gain is locked below, but they must not add
        // time once the timer has run out.
        StopListening();
        LockBoard();
        yield return new WaitSeconds(PauseAfterMatching);
        // Matches of tiles that are still falling count, too.
        yield return new PromiseYieldInstruction(gridInfo.GridEvents.BoardSettled());
        lockAttackGain = _vellMatchHandler.RequestLockAttackGainLens();
    }

    /// <summary>
    /// Covers destruction in the middle of a turn. Removing a handler that isn't attached does
    /// nothing.
    /// </summary>
    protected override void Destroyed() => StopListening();

    IEnumerator WaitOneFrameThenSelectLaunch(Deferred<LaunchChoice> choice)
    {
        yield return null;
        var launchChoice = FirstChoice();
        choice.Resolve(launchChoice);
        // Cleared first, so that tiles of an alien from an earlier launch don't stay beside the
        // new ones. Prewarming comes last, when the set is complete.
        tileManager.ClearSystemTiles();
        foreach (var tile in launchChoice.chosenCorvex.Representation.AlienBase.AlienTiles) tileManager.AddSystemTile(tile);
        gridAction.PrewarmTiles();
    }

    void StopListening()
    {
        gridInfo.GridEvents.OnMatchHandler -= ExtendByMatch;
        gridInfo.TapTileMessaging.OnTileTappedHandler -= ExtendByTap;
    }

    void ExtendByTap(Tile tile)
    {
        var matchTile = (MatchTile)tile;
        if (matchTile.IncreasesTimerOnTap) Extend(ref normalizedTimeToIncreaseByTapping);
        // Read only while the turn waits for the first move: such a tap starts the time without
        // one. Later in the turn it has no effect.
        if (matchTile.HasTag(TileTags.advanceOnTap)) forceAdvanceTurn = true;
    }

    /// <summary>Adds time for a match, unless one of the matched tiles gives no time.</summary>
    void ExtendByMatch(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches)
    {
        // All is also true for an empty collection, so a match reported without tiles would earn
        // the bonus.
        if (tileIDMatches.Values.All(static tiles => tiles.All(static tile => ((MatchTile)tile).IncreasesTimerOnMatch)))
            Extend(ref normalizedTimeToIncreaseByMatching);
    }

    void Extend(ref float bonus)
    {
        // With the default settings, the first tap gives .2 of 4 seconds, which is .8, and the
        // second .2 / 1.1, about .18 or .73 seconds. Passing the bonus by reference lets taps and
        // matches shrink separately.
        matchTimer.AddTimeNormalized(bonus);
        bonus /= characterTurnControllersettings.MatchAndTapDecay;
        matchTimer.AddToPauseTime(characterTurnControllersettings.TimeDelayAfterIncrease);
    }
}

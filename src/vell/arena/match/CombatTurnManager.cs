/*
 * Runs a match as one routine: each bout has a launch, rounds unless the launch has already
 * decided it, and a result that may add points, until a team reaches the score target. Both teams
 * and the target have to be set before RunEncounter, as the routine reads them. Observers follow
 * the progress through encounterInfo. Statistics gather in boutSummary, which Frame and event
 * handlers fill during the bout; finished bouts go into matchSummary, with which the promise is
 * resolved at the end.
 */
using System.Collections;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Battle;
using Vell.Game.Board;
using Vell.Game.Services;

namespace Vell.Arena;

/// <summary>
/// Leads a match: bout after bout until a team has enough points. The left team always comes first.
/// A bout consists of a launch, rounds in which both teams prepare at the same time and attack one after the other, and a result.
/// </summary>
public sealed partial class CombatTurnManager : VantrelInitializableBehaviour
{
    [Inject] readonly TorkStadiumSlotSystem torkStadiumSlotSystem = null!;
    [Inject] readonly AttackSequenceProcessor attackSequenceProcessor = null!;
    [Inject] readonly GameConstantsScriptable constants = null!;
    [Inject] readonly AbilityProcessor abilityProcessor = null!;
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly SignalBus signalBus = null!;

    // Null in headless fights, which are never paused.
    [InjectOptional] readonly CombatPauseGameService? timeDilationManager;

    /// <summary>The shot in which the teams use the boosts that they begin with.</summary>
    const string BoostShot = "LaunchBoostResolve";

    /// <summary>
    /// Index 0 is left and 1 is right. The order decides who attacks first and who wins when both
    /// aliens burst at once.
    /// </summary>
    readonly List<TeamFacade> controlledTeams = [];
    readonly DiscernibleStruct<int> roundNumber = new(1);
    internal readonly DiscernibleStruct<TorkCombatEncounterInfo> encounterInfo = new(default, new TorkCombatEncounterInfoComparer());
    readonly ParallelEnqueuingService parallelEnqueuingService = new();
    readonly TorkCombatMatchSummary matchSummary = new();
    /// <summary>
    /// A value type: adding it to AllBouts stores a copy, which the reset in the next launch leaves
    /// alone.
    /// </summary>
    TorkCombatBoutSummary boutSummary;
    /// <summary>
    /// The alien whose techniques carry CountTechnique now, kept so that the handler can be removed
    /// when the alien changes.
    /// </summary>
    CombatTorkInstance? subscribedTork;
    int scoreTarget;

    public CombatTurnManager() => BoutControlService = new TurnManagerBoutControlService(this);

    public IDiscernibleValue<TorkCombatEncounterInfo> EncounterInfo => encounterInfo;
    public IDiscernibleValue<int> DiscernibleRoundNumber => roundNumber;
    public IBoutControlService BoutControlService { get; }

    /// <summary>0 before the first bout.</summary>
    public int BoutNumber { get; private set; }

    TeamFacade Left => controlledTeams[0];
    TeamFacade Right => controlledTeams[1];

    /// <summary>The left team has to be installed first.</summary>
    public void InstallTeamFacade(TeamFacade team) => controlledTeams.Add(team);

    /// <summary>Sets the number of points that a team needs to win the match.</summary>
    public void InitializeScoreTarget(int target) => scoreTarget = target;

    public IPromise<TorkCombatMatchSummary> RunEncounter()
    {
        Initialize();
        var completion = new Deferred<TorkCombatMatchSummary>();
        StartRoutine(RunMatch(completion));
        return completion;
    }

    protected override void Initialized()
    {
        gridInfo.GridEvents.OnMatchHandler += CountTiles;
        Left.CombatTeam.CurrentCombatTorkInstance.OnValueChanged += SubscribeToTechniques;
        // Called once by hand, as an alien that is already set raises no change.
        SubscribeToTechniques();
    }

    protected override void Frame()
    {
        // Without a pause service the comparison is null != true, so time counts. Unscaled time
        // keeps slow motion out of the duration.
        if (timeDilationManager?.CombatPaused != true) boutSummary.DurationSeconds += World.Time.UnscaledDelta;
    }

    protected override void Destroyed()
    {
        // Leaves before Left is read, which would throw if no team had been installed.
        if (!HasStarted) return;
        gridInfo.GridEvents.OnMatchHandler -= CountTiles;
        Left.CombatTeam.CurrentCombatTorkInstance.OnValueChanged -= SubscribeToTechniques;
    }

    IEnumerator RunMatch(Deferred<TorkCombatMatchSummary> completion)
    {
        matchSummary.LeftTorks.AddRange(Left.CombatTeam.TorkInstances);
        matchSummary.RightTorks.AddRange(Right.CombatTeam.TorkInstances);
        (matchSummary.LeftCharacter, matchSummary.RightCharacter) = (Left.CombatTeam.CurrentCombatCharacter, Right.CombatTeam.CurrentCombatCharacter);
        do
        {
            yield return Launch();
            // Stamina counts here, so an alien that the launch leaves without any ends the bout
            // before its first round.
            if (!CheckBoutEndConditions(staminaValid: true)) yield return RunRounds();
            // Adds the points that HasWon reads below. A draw adds none, so another bout follows
            // unless a team has already won.
            yield return ResolveBout();
            World.Notify(signalBus.Fire, new CombatBoutCompletedSignal(boutSummary));
            matchSummary.AllBouts.Add(boutSummary);
        }
        while (!controlledTeams.Exists(HasWon));

        matchSummary.PlayerWon = controlledTeams.Exists(team => HasWon(team) && team.CombatTeam.TeamType == TeamType.Player);
        (matchSummary.LeftPoints, matchSummary.RightPoints) = (Left.EncounterScore.TotalScore.Current, Right.EncounterScore.TotalScore.Current);
        // Leaving the Encounter phase also makes CanEnqueue false, so scripted logic can't add
        // segments after the match.
        World.Notify(encounterInfo.UpdateValue, new TorkCombatEncounterInfo { Phase = TorkCombatEncounterPhase.Result });
        completion.Resolve(matchSummary);
    }

    IEnumerator Launch()
    {
        foreach (var team in controlledTeams) team.CombatTeam.CurrentCombatTorkInstance.Current?.ResetTork();
        BoutNumber++;
        // If this stayed true, stamina would also decide the new bout in checks that pass false.
        staminaDecides = false;
        Publish(TorkCombatBoutPhase.Launch);
        // Both teams choose at the same time; the results keep the team order, so choices[0]
        // belongs to the left team.
        var choices = controlledTeams.ConvertAll(static team => team.CharacterTurnControl.ExecuteLaunchSelection());
        yield return new PromiseYieldInstruction(Deferred.When(choices));
        // Clears the view only now, or the aliens would flash up in another place.
        Stadium?.ClearView();
        Publish(TorkCombatBoutPhase.LaunchCountdown);

        var (left, right) = (TorkOf(Left), TorkOf(Right));
        left.DisplayLiveInstance();
        right.DisplayLiveInstance();
        torkStadiumSlotSystem.InitializeTorks(left, right);
        Stadium?.LaunchSequencePanel?.Configure(choices[0].Result, choices[1].Result);
        var launch = Stadium?.DisplaySingleShotView(ViewType.Launch, DescribeView(isReversed: false, new EmptyActionResponse()));
        // Drops what was counted since the last bout, including the seconds that the teams took to
        // choose their launch.
        boutSummary = default;
        boutSummary.Reset(BoutNumber, left, right);
        // Counts the left team's boost only, just as CountTechnique counts only the left alien's
        // techniques.
        if (choices[0].Result.chosenLaunchOption.BoostDescription.CombatLogic.HasAssetPath) boutSummary.NumBoostsUsed++;
        // Null if there is no stadium to show the launch; the bout then goes on without a wait.
        if (launch != null) yield return new PromiseYieldInstruction(launch.IsComplete);
        Stadium?.LaunchSequencePanel?.Clean();
        yield return RunAttacks(TurnPhaseType.LaunchSequence, lastPhase: null, BoostShot);
    }

    bool HasWon(TeamFacade team) => team.EncounterScore.TotalScore.Current >= scoreTarget;

    void Publish(TorkCombatBoutPhase phase, TorkCombatRoundInfo round = default) =>
        World.Notify(encounterInfo.UpdateValue, new TorkCombatEncounterInfo(TorkCombatEncounterPhase.Encounter, new(BoutNumber, phase, round)));

    /// <summary>
    /// Callers need a current alien in the team, as the result is used without a null check.
    /// </summary>
    static CombatTorkInstance TorkOf(TeamFacade team) => team.CombatTeam.CurrentCombatTorkInstance.Current!;

    /// <summary>
    /// Counts cells, not matches: one call with 5 matching cells adds 5.
    /// </summary>
    void CountTiles(IReadOnlyList<Cell> matchingCells, IReadOnlyDictionary<TileID, IReadOnlyList<Tile>> tileIDMatches) =>
        boutSummary.NumTilesMatched += matchingCells.Count;

    /// <summary>
    /// Removes the handler from the former alien before adding it to the current one, so a change
    /// neither counts the old alien's techniques nor counts one twice. On the first call there is
    /// no former alien, and the first loop does nothing.
    /// </summary>
    void SubscribeToTechniques()
    {
        foreach (var technique in subscribedTork?.CombatAbilityGroup.CombatAbilities ?? []) technique.OnAbiltiyActivated -= CountTechnique;
        subscribedTork = Left.CombatTeam.CurrentCombatTorkInstance.Current;
        foreach (var technique in subscribedTork?.CombatAbilityGroup.CombatAbilities ?? []) technique.OnAbiltiyActivated += CountTechnique;
    }

    void CountTechnique() => boutSummary.NumAbilitiesUsed++;
}

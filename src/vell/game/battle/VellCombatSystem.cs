using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>The root of a battle. Damage and healing go through here, whoever deals them.</summary>
public sealed partial class VellCombatSystem : VantrelInitializableBehaviour
{
    /// <summary>Not the numbers of <see cref="Direction"/>: never convert one into the other.</summary>
    public enum Side
    {
        /// <summary>The computer's.</summary>
        Right = 0,

        /// <summary>The player's.</summary>
        Left = 1,
    }

    public delegate void CombatSummaryAction(CombatSystemSummary summary);
    public delegate void ReceivedDamageAction(VellCharacterBattleController controller, float damageValue);

    [Inject] readonly IEncounterInstance encounterInstance = null!;
    [Inject] readonly IGridInfo gridInfo = null!;
    [Inject] readonly VellCombatTeamInstaller.CustomCombatTeamFactory combatTeamFactory = null!;
    [Inject] readonly VellGameSettings gameSettings = null!;
    [Inject] readonly VellCharacterBattleManager characterBattleManager = null!;
    [Inject] readonly VellAbilityManager vellAbilityManager = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly MatchSoundManager matchSoundManager = null!;

    readonly Deferred<CombatSystemSummary> CombatFinishedDeferred = new();
    VellCombatPhaseManager combatPhaseManager = null!;
    VellTeamFacade leftTeamFacade = null!, rightTeamFacade = null!;
    bool combatStarted;

    public event Action OnCombatBegin = () => { };
    public event CombatSummaryAction OnCombatEnd = _ => { };

    /// <summary>A fighter was hit or healed; the amount is positive for both.</summary>
    public event ReceivedDamageAction? OnReceivedDamage;

    public VellCombatPhaseManager CombatPhaseManager => Ready().combatPhaseManager;
    public VellTeamFacade LeftTeamFacade => Ready().leftTeamFacade;
    public VellTeamFacade RightTeamFacade => Ready().rightTeamFacade;

    /// <inheritdoc cref="VellCombatPhaseManager.IsDecided"/>
    public bool IsDecided => CombatPhaseManager.IsDecided;

    /// <inheritdoc cref="VellCombatPhaseManager.IsWon"/>
    public bool IsWon => IsInitialized && combatPhaseManager.IsWon;
    public StatBag StatBag { get; } = new(null);

    /// <summary>Null before the side has any fighter.</summary>
    public VellCharacterBattleController PlayerCharacterBattleController => GetCharacterControllerForSide(Side.Left);
    public VellCharacterBattleController EnemyCharacterBattleController => GetCharacterControllerForSide(Side.Right);

    public VellCharacterBattleController GetCharacterControllerForSide(Side side)
    {
        Initialize();
        return characterBattleManager.GetActiveForSide(side)!;
    }

    public VellTeamFacade GetTeamFacadeForSide(Side side) => side == Side.Left ? LeftTeamFacade : RightTeamFacade;

    /// <summary>The promise resolves when the fight is over.</summary>
    public IPromise<CombatSystemSummary> StartCombat()
    {
        Initialize();
        gridInfo.GridEvents.OnMatchHandler += HandleMatch;
        World.Notify(OnCombatBegin, this, static (listener, _) => listener());
        if (combatStarted) return CombatFinishedDeferred;
        combatStarted = true;
        CombatLoop();
        return CombatFinishedDeferred;
    }

    protected override void Initialized()
    {
        combatPhaseManager = instantiator.Create<VellCombatPhaseManager>();
        SetupTeams();
        encounterInvalidTileTags.AddRange(encounterInstance.EncounterScripting?.ExtraTileSettings?.InvalidTileTags ?? []);
        UpdateInvalidTileTagList();
        CreateEnemyAI(Side.Right);
    }

    protected override void Destroyed() => LensUtilities.FlushLens(ref LeftPlayerLowHealthLens);

    void SetupTeams()
    {
        var teams = instantiator.CreateObject("Teams", Transform).Transform;
        leftTeamFacade = combatTeamFactory.Create(teams, encounterInstance.LeftTeam, TeamType.Player, Direction.Right);
        combatPhaseManager.InstallTeamFacade(leftTeamFacade);
        rightTeamFacade = combatTeamFactory.Create(teams, encounterInstance.RightTeam, TeamType.AI, Direction.Left);
        combatPhaseManager.InstallTeamFacade(rightTeamFacade);
        leftTeamFacade.CharacterSystemTargetter.ConfigureTargets(leftTeamFacade, rightTeamFacade);
        rightTeamFacade.CharacterSystemTargetter.ConfigureTargets(rightTeamFacade, leftTeamFacade);
    }

    void CombatLoop() => combatPhaseManager.RunEncounter().Done(matchSummary =>
    {
        var summary = new CombatSystemSummary(matchSummary.PlayerWon ? EncounterOutcome.win : EncounterOutcome.loss, matchSummary);
        UpdateLeftSideSFX();
        World.Notify(OnCombatEnd, summary, static (listener, summary) => listener(summary));
        CombatFinishedDeferred.Resolve(summary);
    });

    /// <summary>Others may use the battle before its first frame.</summary>
    VellCombatSystem Ready()
    {
        Initialize();
        return this;
    }
}

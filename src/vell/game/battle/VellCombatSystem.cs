using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.BattleUi;
using Vell.Game.Board;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>The root of a battle. Hits and healing go through this class, whoever causes them.</summary>
public sealed partial class VellCombatSystem : VantrelInitializableBehaviour
{
    /// <summary>The values differ from those of <see cref="Direction"/>: never cast one to the other.</summary>
    public enum Side
    {
        /// <summary>The computer's side.</summary>
        Right = 0,

        /// <summary>The player's side.</summary>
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

    /// <summary>Raised when a fighter is hit or healed. The amount is positive in both cases.</summary>
    public event ReceivedDamageAction? OnReceivedDamage;

    public VellCombatPhaseManager CombatPhaseManager => GetInitialized().combatPhaseManager;
    public VellTeamFacade LeftTeamFacade => GetInitialized().leftTeamFacade;
    public VellTeamFacade RightTeamFacade => GetInitialized().rightTeamFacade;

    /// <inheritdoc cref="VellCombatPhaseManager.IsDecided"/>
    public bool IsDecided => CombatPhaseManager.IsDecided;

    /// <inheritdoc cref="VellCombatPhaseManager.IsWon"/>
    public bool IsWon => IsInitialized && combatPhaseManager.IsWon;

    /// <summary>Not used: buffs change the numbers of their fighter, see <see cref="VellCharacterBattleController.StatAugmentations"/>.</summary>
    public StatBag StatBag { get; } = new(parent: null);

    /// <summary>The player's active fighter. Null until the first one is created.</summary>
    public VellCharacterBattleController PlayerCharacterBattleController => GetCharacterControllerForSide(Side.Left);

    /// <summary>The computer's active fighter. Null until the first one is created.</summary>
    public VellCharacterBattleController EnemyCharacterBattleController => GetCharacterControllerForSide(Side.Right);

    public VellCharacterBattleController GetCharacterControllerForSide(Side side)
    {
        Initialize();
        return characterBattleManager.GetActiveForSide(side)!;
    }

    public VellTeamFacade GetTeamFacadeForSide(Side side) => side == Side.Left ? LeftTeamFacade : RightTeamFacade;

    /// <summary>
    /// Starts the fight. The promise resolves when it is over. Must be called only once: a second call doesn't start another fight, but makes every
    /// match of tiles count twice.
    /// </summary>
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
        // Each team faces the other one: the left team faces right.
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

    /// <summary>Initializes the battle if necessary, because other components may use it before its first frame.</summary>
    VellCombatSystem GetInitialized()
    {
        Initialize();
        return this;
    }
}

using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>Leads through one battle, from the intro to the result. Whoever holds the phases stops it before the next one.</summary>
public sealed class VellCombatPhaseManager : VantrelInitializableBehaviour
{
    [Inject] readonly IEncounterInstance combatEncounter = null!;
    [Inject] readonly VellCombatSystem combatSystem = null!;
    [InjectOptional] readonly VellCombatCameraManager? combatCameraManager;
    [Inject] readonly IBattleIntro vellIntroManager = null!;
    [Inject] readonly HeroBoosts heroBoosts = null!;
    [Inject] readonly Instantiator instantiator = null!;
    readonly DiscernibleStruct<VellCombatEncounterInfo> encounterInfo = new(new(VellCombatPhase.None));
    readonly LensManager<Lens> holdPhaseLenses = new();
    readonly List<VellTeamFacade> controlledTeams = [];
    VellCombatSummary matchSummary;

    public IDiscernibleValue<VellCombatEncounterInfo> EncounterInfo => encounterInfo;

    /// <summary>The fight has a winner, even if the result is still held back.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>The winner is the player; nothing changes that any more.</summary>
    public bool IsWon { get; private set; }

    public Lens RequestHoldPhaseLens() => holdPhaseLenses.CreateLens();
    public bool HoldPhases() => holdPhaseLenses.AnyLensesExist();

    public IPromise<VellCombatSummary> RunEncounter()
    {
        var finished = new Deferred<VellCombatSummary>();
        StartRoutine(RunEncounterSequence(finished));
        return finished;
    }

    /// <summary>The fight ends with the first of these teams that is beaten.</summary>
    public void InstallTeamFacade(VellTeamFacade teamFacade) => controlledTeams.Add(teamFacade);

    /// <summary>Whether a team is beaten.</summary>
    public bool CheckCombatEndConditions() => controlledTeams.Exists(IsBeaten);

    IEnumerator RunEncounterSequence(Deferred<VellCombatSummary> finished)
    {
        yield return null;
        SetCamera(VellCombatCameraManager.CameraType.Intro);
        vellIntroManager.SetupCharacterAssets();
        EncounterLogic();
        UpdatePhase(VellCombatPhase.Intro);
        yield return vellIntroManager.RunIntro();

        UpdatePhase(VellCombatPhase.PreAlienSelection);
        while (HoldPhases()) yield return null;
        UpdatePhase(VellCombatPhase.AlienSelection);
        yield return vellIntroManager.RunAlienSwap();
        while (HoldPhases()) yield return null;

        SetCamera(VellCombatCameraManager.CameraType.Combat);
        combatSystem.ActivateAIs();
        if (!CheckCombatEndConditions()) UpdatePhase(VellCombatPhase.Combat);
        while (!CheckCombatEndConditions()) yield return null;
        combatSystem.StopAIs();
        IsDecided = true;
        // Whoever is healed while the phases wait remains beaten.
        IsWon = IsBeaten(combatSystem.RightTeamFacade);
        while (HoldPhases()) yield return null;

        IsWon |= IsBeaten(combatSystem.RightTeamFacade);
        matchSummary.FinishCombat(IsWon);
        UpdatePhase(VellCombatPhase.Result);
        finished.Resolve(matchSummary);
    }

    void EncounterLogic()
    {
        foreach (var logic in combatEncounter.EncounterScripting?.CombatLogic ?? []) instantiator.Copy(logic);
        heroBoosts.Create();
    }

    void UpdatePhase(VellCombatPhase phase) => encounterInfo.UpdateValue(new(phase));

    void SetCamera(VellCombatCameraManager.CameraType camera) => combatCameraManager?.SetCamera(camera);

    static bool IsBeaten(VellTeamFacade team) => team.CombatTeam.TeamHealth.CurrentValue.Current < 1;
}

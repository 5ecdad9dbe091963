using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;
using Vell.Game.WorldMap;

namespace Vell.Game.Battle;

/// <summary>
/// Runs a battle from the intro to the result. Before the alien selection, the fight and the result, it waits until no lens from
/// <see cref="RequestHoldPhaseLens"/> is held.
/// </summary>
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

    /// <summary>Whether the fight has a winner, even if the result phase is still held back.</summary>
    public bool IsDecided { get; private set; }

    /// <summary>Whether the player has won. Once true, it stays true.</summary>
    public bool IsWon { get; private set; }

    public Lens RequestHoldPhaseLens() => holdPhaseLenses.CreateLens();

    /// <summary>Whether the next phase must wait.</summary>
    public bool HoldPhases() => holdPhaseLenses.AnyLensesExist();

    public IPromise<VellCombatSummary> RunEncounter()
    {
        var completion = new Deferred<VellCombatSummary>();
        StartRoutine(RunEncounterSequence(completion));
        return completion;
    }

    /// <summary>Adds a team. The fight ends when the first of the teams is beaten.</summary>
    public void InstallTeamFacade(VellTeamFacade teamFacade) => controlledTeams.Add(teamFacade);

    /// <summary>Returns whether any team is beaten.</summary>
    public bool CheckCombatEndConditions() => controlledTeams.Exists(IsBeaten);

    IEnumerator RunEncounterSequence(Deferred<VellCombatSummary> completion)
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
        // Stored before the wait: an enemy that is healed in the meantime remains beaten.
        IsWon = IsBeaten(combatSystem.RightTeamFacade);
        while (HoldPhases()) yield return null;

        // The player also wins if the enemy was beaten during the wait.
        IsWon |= IsBeaten(combatSystem.RightTeamFacade);
        matchSummary.FinishCombat(IsWon);
        UpdatePhase(VellCombatPhase.Result);
        completion.Resolve(matchSummary);
    }

    /// <summary>Creates the scripted rules of the encounter and the effects of the hero's boosts.</summary>
    void EncounterLogic()
    {
        foreach (var logic in combatEncounter.EncounterScripting?.CombatLogic ?? []) instantiator.Copy(logic);
        heroBoosts.Create();
    }

    void UpdatePhase(VellCombatPhase phase) => encounterInfo.UpdateValue(new(phase));

    void SetCamera(VellCombatCameraManager.CameraType camera) => combatCameraManager?.SetCamera(camera);

    static bool IsBeaten(VellTeamFacade team) => team.CombatTeam.TeamHealth.CurrentValue.Current < 1;
}

using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Tutorial;

/// <summary>Leads new players through the tutorial's phases, one after the other, and tells screens what to point at.</summary>
public sealed class TutorialTracker : Component
{
    [InjectOptional] readonly ITutorialPhaseGenerator? phaseGenerator;

    readonly DiscernibleClass<TutorialPhase> activePhase = new(null);
    readonly DiscernibleClass<TutorialRequirement> currentRequirement = new(null);
    readonly DiscernibleStruct<bool> allPhasesComplete = new(false);
    List<TutorialPhase>? phases;
    int currentPhaseIndex;

    /// <summary>Null while the next phase can't begin yet, and after the last one.</summary>
    public IDiscernibleValue<TutorialPhase> ActivePhase => InitializeAndReturn(activePhase);
    public IDiscernibleValue<TutorialRequirement> CurrentRequirement => InitializeAndReturn(currentRequirement);
    public IDiscernibleValue<bool> IsComplete => InitializeAndReturn(allPhasesComplete);

    /// <summary>Whether the tutorial asks nothing of the player, for now or because it is complete.</summary>
    public bool IsIdle => IsComplete.Current || GetActiveBeg<TutorialBegIdleBeg>() != null;

    /// <summary>Must be called after the player's profile was loaded, so that phases completed in earlier sessions are skipped.</summary>
    public void Initialize()
    {
        if (phases != null) return;
        Snitch.Log("Initializing Tutorial Tracker...");
        phases = phaseGenerator?.GeneratePhases() ?? [];
        UpdateCurrentPhase();
        Snitch.Log("Tutorial Tracker initialized.");
    }

    public List<TutorialBeg> GetAllActiveBegs() => CurrentRequirement.Current?.GetAllActiveBegs() ?? [];
    public T? GetActiveBeg<T>() where T : TutorialBeg => CurrentRequirement.Current?.GetBeg<T>();

    /// <summary>Skips all phases that are complete.</summary>
    public void UpdateCurrentPhase()
    {
        Initialize();
        for (; currentPhaseIndex < phases!.Count; currentPhaseIndex++)
        {
            var phase = phases[currentPhaseIndex];
            phase.UpdateRequirements();
            if (phase.IsActive.Current && phase.IsComplete.Current) continue;
            Publish(phase.IsActive.Current ? phase : null);
            return;
        }
        Publish(phase: null);
        allPhasesComplete.UpdateValue(true);
    }

    /// <summary>For testers: does everything that the tutorial asks for. The promise is rejected if something can't be done.</summary>
    public IPromise ForceFinishAllPhases() => ForceFinish(static phases => phases);

    /// <summary>Like <see cref="ForceFinishAllPhases"/>, but only for the first phase of the whole tutorial.</summary>
    public IPromise ForceFinishFirstPhase() => ForceFinish(static phases => phases.Take(1));

    /// <summary>Like <see cref="ForceFinishAllPhases"/>, but only for this phase.</summary>
    public IPromise ForceFinishSpecificPhase(TutorialPhase phase) => ForceFinish(_ => [phase]);

    protected override void Frame()
    {
        if (phases != null && !allPhasesComplete.Current) UpdateCurrentPhase();
    }

    IPromise ForceFinish(Func<IEnumerable<TutorialPhase>, IEnumerable<TutorialPhase>> choose)
    {
        Initialize();
        var completion = new Deferred();
        StartRoutine(SatisfyAll([.. choose(phases!)], completion).OrReject(completion));
        return completion;
    }

    IEnumerator SatisfyAll(List<TutorialPhase> phasesToSatisfy, Deferred completion)
    {
        foreach (var phase in phasesToSatisfy)
        {
            UpdateCurrentPhase();
            if (phase.IsComplete.Current) continue;
            Snitch.Log("Force Satisfy Phase: " + phase.PhaseName);
            foreach (var requirement in phase.AllRequirements)
            {
                if (!requirement.IsSatisfied.Current) Snitch.Log("  Force Satisfy Req: " + requirement.SaveID);
                var satisfaction = requirement.ForceSatisfy();
                yield return satisfaction.ToYieldInstruction();
                if (!satisfaction.IsRejected()) continue;
                completion.Reject(satisfaction.Error);
                yield break;
            }
        }
        UpdateCurrentPhase();
        completion.Resolve();
    }

    void Publish(TutorialPhase? phase)
    {
        activePhase.UpdateValue(phase);
        currentRequirement.UpdateValue(phase?.CurrentRequirement.Current);
    }

    T InitializeAndReturn<T>(T value)
    {
        Initialize();
        return value;
    }
}

public interface ITutorialPhaseGenerator
{
    List<TutorialPhase> GeneratePhases();
}

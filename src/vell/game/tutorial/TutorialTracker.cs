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
    public IDiscernibleValue<TutorialPhase> ActivePhase => Initialized(activePhase);
    public IDiscernibleValue<TutorialRequirement> CurrentRequirement => Initialized(currentRequirement);
    public IDiscernibleValue<bool> IsComplete => Initialized(allPhasesComplete);

    /// <summary>Nothing is wanted of the player, now or ever.</summary>
    public bool IsIdle => IsComplete.Current || GetActiveBeg<TutorialBegIdleBeg>() != null;

    /// <summary>Once the player's profile is there: what was done in earlier runs is skipped.</summary>
    public void Initialize()
    {
        if (phases != null) return;
        phases = phaseGenerator?.GeneratePhases() ?? [];
        UpdateCurrentPhase();
    }

    public List<TutorialBeg> GetAllActiveBegs() => CurrentRequirement.Current?.GetAllActiveBegs() ?? [];
    public T? GetActiveBeg<T>() where T : TutorialBeg => CurrentRequirement.Current?.GetBeg<T>();

    /// <summary>Passes all phases that are done.</summary>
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
        Publish(null);
        allPhasesComplete.UpdateValue(true);
    }

    /// <summary>For testers: really does everything that the tutorial asks for. Rejected when something can't be done.</summary>
    public IPromise ForceFinishAllPhases() => ForceFinish(static phases => phases);

    /// <inheritdoc cref="ForceFinishAllPhases"/>
    public IPromise ForceFinishFirstPhase() => ForceFinish(static phases => phases.Take(1));

    /// <inheritdoc cref="ForceFinishAllPhases"/>
    public IPromise ForceFinishSpecificPhase(TutorialPhase phase) => ForceFinish(_ => [phase]);

    protected override void Frame()
    {
        if (phases != null && !allPhasesComplete.Current) UpdateCurrentPhase();
    }

    IPromise ForceFinish(Func<IEnumerable<TutorialPhase>, IEnumerable<TutorialPhase>> choose)
    {
        Initialize();
        var finished = new Deferred();
        StartRoutine(SatisfyAll([.. choose(phases!)], finished).OrReject(finished));
        return finished;
    }

    IEnumerator SatisfyAll(List<TutorialPhase> wanted, Deferred finished)
    {
        foreach (var phase in wanted)
        {
            UpdateCurrentPhase();
            if (phase.IsComplete.Current) continue;
            foreach (var requirement in phase.AllRequirements)
            {
                var satisfied = requirement.ForceSatisfy();
                yield return satisfied.ToYieldInstruction();
                if (!satisfied.IsRejected()) continue;
                finished.Reject(satisfied.Error);
                yield break;
            }
        }
        UpdateCurrentPhase();
        finished.Resolve();
    }

    void Publish(TutorialPhase? phase)
    {
        activePhase.UpdateValue(phase);
        currentRequirement.UpdateValue(phase?.CurrentRequirement.Current);
    }

    T Initialized<T>(T value)
    {
        Initialize();
        return value;
    }
}

public interface ITutorialPhaseGenerator
{
    List<TutorialPhase> GeneratePhases();
}

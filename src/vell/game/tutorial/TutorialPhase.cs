using Kestra.Vantrel.Util;

namespace Vell.Game.Tutorial;

/// <summary>
/// Requirements to satisfy in their order. The phase is complete when all are satisfied or, if some are marked as sufficient, as soon as those
/// are.
/// </summary>
public sealed class TutorialPhase(string phaseName, IReadOnlyList<TutorialRequirement> reqs)
{
    readonly List<TutorialRequirement> requirements = [.. reqs];
    readonly List<TutorialRequirement> sufficient = [.. reqs.Where(static requirement => requirement.IsSufficientForPhaseCompletion)];
    readonly DiscernibleClass<TutorialRequirement> currentRequirement = new(null);
    readonly DiscernibleStruct<bool> isActive = new(false), isComplete = new(false);

    public string PhaseName => phaseName;
    public IReadOnlyList<TutorialRequirement> AllRequirements => requirements;
    public IDiscernibleValue<TutorialRequirement> CurrentRequirement => currentRequirement;

    /// <summary>False while any of its requirements isn't available.</summary>
    public IDiscernibleValue<bool> IsActive => isActive;

    /// <summary>Once true, always true.</summary>
    public IDiscernibleValue<bool> IsComplete => isComplete;

    public void UpdateRequirements()
    {
        foreach (var requirement in requirements)
        {
            requirement.UpdateAvailable();
            if (requirement.IsAvailable.Current) requirement.UpdateSatisfaction();
        }
        isActive.UpdateValue(requirements.TrueForAll(static requirement => requirement.IsAvailable.Current));
        currentRequirement.UpdateValue(isActive.Current ? FindNext() : null);
        if (isActive.Current && currentRequirement.Current == null) isComplete.UpdateValue(true);
    }

    /// <remarks>Called in every frame of the tutorial, even during battles, so it must not allocate.</remarks>
    TutorialRequirement? FindNext()
    {
        bool isEnough = sufficient.Count > 0 && sufficient.TrueForAll(static requirement => requirement.IsSatisfied.Current);
        return isEnough ? null : requirements.Find(static requirement => !requirement.IsSatisfied.Current);
    }
}

namespace Vell.Game.Tutorial;

/// <summary>
/// The authored data of a requirement, on an object of a phase. <see cref="TutorialRequirementFactory"/> creates the requirement from it.
/// </summary>
public interface ITutorialRequirementDescriptor
{
    /// <summary>Whether the phase is complete as soon as this requirement and all others with this flag are satisfied.</summary>
    bool IsSufficientForPhaseCompletion { get; }

    /// <summary>The name under which the account stores that the requirement was satisfied. Empty if it doesn't.</summary>
    string SaveID { get; }
}

public abstract class BaseTutorialRequirementDescriptor : Component, ITutorialRequirementDescriptor
{
    [Authored] internal bool sufficientForPhaseCompletion;
    [Authored] internal string saveID = "";

    public bool IsSufficientForPhaseCompletion => sufficientForPhaseCompletion;
    public string SaveID => saveID;
}

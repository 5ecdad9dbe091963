namespace Vell.Game.Tutorial;

/// <summary>Authored on an object of a phase: what <see cref="TutorialRequirementFactory"/> makes a requirement of.</summary>
public interface ITutorialRequirementDescriptor
{
    bool IsSufficientForPhaseCompletion { get; }

    /// <summary>The name under which the account remembers that it was done; empty: it doesn't.</summary>
    string SaveID { get; }
}

public abstract class BaseTutorialRequirementDescriptor : Component, ITutorialRequirementDescriptor
{
    [Authored] internal bool sufficientForPhaseCompletion;
    [Authored] internal string saveID = "";

    public bool IsSufficientForPhaseCompletion => sufficientForPhaseCompletion;
    public string SaveID => saveID;
}

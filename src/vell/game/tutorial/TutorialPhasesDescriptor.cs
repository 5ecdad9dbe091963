namespace Vell.Game.Tutorial;

/// <summary>
/// Creates the tutorial's phases from the objects below it: one phase for each child, with the requirements on that child and below it.
/// </summary>
public sealed class TutorialPhasesDescriptor : Component, ITutorialPhaseGenerator
{
    [Inject] readonly TutorialRequirementFactory requirementFactory = null!;

    public List<TutorialPhase> GeneratePhases()
    {
        var phases = new List<TutorialPhase>();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            var phase = Transform[i].Object;
            List<TutorialRequirement> requirements =
                [.. phase.GetAllInChildren<ITutorialRequirementDescriptor>().Select(requirementFactory.Create).OfType<TutorialRequirement>()];
            if (requirements.Count > 0) phases.Add(new(phase.Name, requirements));
        }
        return phases;
    }
}

/*
 * Chooses the requirement class by the descriptor's runtime type and has the instantiator build
 * it; TutorialPhasesDescriptor calls this for the descriptors of a phase and leaves out null
 * results.
 */
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

/// <summary>Creates requirements from their authored descriptors.</summary>
public sealed class TutorialRequirementFactory(Instantiator instantiator, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel)
{
    /// <summary>
    /// Null and types without a case are logged as an error and give null, so a new descriptor type
    /// needs a case here. Type cases also match subclasses, so a subclass must come before its
    /// base.
    /// </summary>
    public TutorialRequirement? Create(ITutorialRequirementDescriptor? descriptor)
    {
        switch (descriptor)
        {
            case TutorialRequirementCompleteWorldMapNodeDescriptor: return Make<TutorialRequirementCompleteWorldMapNode>();
            case TutorialRequirementEquipNumCharactersDescriptor: return Make<TutorialRequirementEquipNumCharacters>();
            case TutorialRequirementEquipNumAlienDescriptor: return Make<TutorialRequirementEquipNumAlien>();
            case TutorialRequirementOpenLootDescriptor: return Make<TutorialRequirementOpenLoot>();
            case TutorialRequirementUnlockWorldMapZoneDescriptor: return Make<TutorialRequirementUnlockWorldMapZone>();
            case TutorialRequirementViewPlayPanelUnlockDescriptor: return Make<TutorialRequirementViewPlayPanelUnlock>();
            case TutorialRequirementStoreTourDescriptor: return Make<TutorialRequirementStoreTour>();
        }
        Snitch.LogError("Unrecognized tutorial requirement descriptor type! Cannot produce concrete requirement!");
        return null;

        // Passes on the three values that the base constructor of TutorialRequirement takes.
        T Make<T>() where T : TutorialRequirement => instantiator.Create<T>(descriptor, profileAttributes, syncPanel);
    }
}

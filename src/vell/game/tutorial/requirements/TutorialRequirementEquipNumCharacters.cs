/*
 * Tracks whether enough characters are equipped, and can equip them on the player's behalf. The
 * constructor queues the prompts in the order in which the player follows them: menu scene, team
 * tab, equipping. UpdateSatisfaction and DoSatisfy share IsEnough, which asks the inventory anew
 * at each call. DoSatisfy only changes the team, so the satisfied state follows from the next
 * UpdateSatisfaction.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementEquipNumCharactersDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public int NumCharactersToEquip;
}

/// <summary>Satisfied while the team has its hero.</summary>
public sealed class TutorialRequirementEquipNumCharacters : TutorialRequirement
{
    readonly IReadableInventory inventory;
    readonly ProfileInterface profileInterface;
    readonly int numRequiredEquippedCharacters;

    public TutorialRequirementEquipNumCharacters(
        TutorialRequirementEquipNumCharactersDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        IReadableInventory inventory, ProfileInterface profileInterface, SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.inventory, this.profileInterface) = (inventory, profileInterface);
        numRequiredEquippedCharacters = descriptor.NumCharactersToEquip;
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Menu!));
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Team!));
        AddBeg(new TutorialBegEquipNumCharacters(numRequiredEquippedCharacters));
        SetAvailable();
    }

    /// <summary>
    /// A required number of 0 is met even by an empty team.
    /// </summary>
    bool IsEnough => inventory.GetNumEquippedCharacters() >= numRequiredEquippedCharacters;

    /// <summary>Becomes unsatisfied again if the hero leaves the team.</summary>
    public override void UpdateSatisfaction() => SetSatisfied(IsEnough);

    protected override IPromise DoSatisfy()
    {
        // Counts owned characters, equipped or not, so that an impossible request is rejected
        // before any slot changes.
        if (inventory.GetAllCharacters().Count < numRequiredEquippedCharacters)
        {
            const string message = "Not enough characters in inventory to equip required amount!";
            Snitch.LogError(message);
            return new Deferred().Reject(new(message));
        }
        foreach (var slot in inventory.GetCharacterLoadOut())
        {
            // IsEnough is asked again for each slot, so filling ends at the required number, and
            // occupied slots keep their character.
            if (IsEnough || slot.SlottedItem.Length > 0) continue;
            // Takes the last unequipped character of the inventory's list; without one, the slot
            // stays empty.
            var freeHero = inventory.GetAllCharacters().LastOrDefault(hero => !inventory.IsCharacterEquipped(hero.ItemInformation.InstanceID));
            if (freeHero != null) profileInterface.EquipCharacter(slot.SlotIndex, freeHero.ItemInformation.InstanceID);
        }
        return new Deferred().Resolve();
    }
}

using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementEquipNumAlienDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public int NumAliensToEquip;

    /// <summary>The ID of an alien that has to be in the team. Empty if any aliens will do.</summary>
    [Authored] public string AttemptRequireBaseID = "";
    [Authored] public string OnInventoryEnterDialogue = "";
    [Authored] public string OnEquipCompleteDialogue = "";
}

/// <summary>Satisfied while the team has enough aliens, and the required one among them.</summary>
public sealed class TutorialRequirementEquipNumAlien : TutorialRequirement
{
    readonly IReadableInventory inventory;
    readonly ProfileInterface profileInterface;
    readonly int numRequiredEquippedAliens;

    public TutorialRequirementEquipNumAlien(
        TutorialRequirementEquipNumAlienDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        IReadableInventory inventory, ProfileInterface profileInterface, SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.inventory, this.profileInterface) = (inventory, profileInterface);
        numRequiredEquippedAliens = descriptor.NumAliensToEquip;
        AttemptRequireBaseID = descriptor.AttemptRequireBaseID;
        (OnInventoryEnterDialog, OnEquipCompleteDialogue) = (descriptor.OnInventoryEnterDialogue, descriptor.OnEquipCompleteDialogue);
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Menu!));
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Team!));
        AddBeg(new TutorialBegEquipNumAliens(numRequiredEquippedAliens, AttemptRequireBaseID));
        SetAvailable();
    }

    /// <inheritdoc cref="TutorialRequirementEquipNumAlienDescriptor.AttemptRequireBaseID"/>
    public string AttemptRequireBaseID { get; }

    /// <summary>The dialogue when the list of aliens opens, before the player has chosen one. May be empty.</summary>
    public string OnInventoryEnterDialog { get; }

    /// <summary>The dialogue once the requirement is satisfied. May be empty.</summary>
    public string OnEquipCompleteDialogue { get; }

    bool HasRequired => AttemptRequireBaseID.Length == 0 || inventory.IsAlienBaseEquipped(AttemptRequireBaseID);
    bool IsEnough => inventory.GetNumEquippedAliens() >= numRequiredEquippedAliens;

    /// <summary>Becomes unsatisfied again if one of these aliens leaves the team.</summary>
    public override void UpdateSatisfaction() => SetSatisfied(IsEnough && HasRequired);

    protected override IPromise DoSatisfy()
    {
        if (inventory.GetAllAliens().Count < numRequiredEquippedAliens)
        {
            const string message = "Not enough torks in inventory to equip required amount!";
            Snitch.LogError(message);
            return new Deferred().Reject(new(message));
        }
        if (!HasRequired && FindUnequipped(AttemptRequireBaseID) is { } requiredAlien)
        {
            var freeSlot = inventory.GetAlienLoadOut().FirstOrDefault(static slot => slot.SlottedItem.Length == 0);
            profileInterface.EquipAlien(freeSlot?.SlotIndex ?? 0, requiredAlien);
        }
        foreach (var slot in inventory.GetAlienLoadOut())
            if (!IsEnough && slot.SlottedItem.Length == 0 && FindUnequipped(baseId: null) is { } alien) profileInterface.EquipAlien(slot.SlotIndex, alien);
        return new Deferred().Resolve();
    }

    /// <summary>Returns the ID of the latest alien that isn't in the team, or null.</summary>
    /// <param name="baseId">The kind of alien. Null for any.</param>
    string? FindUnequipped(string? baseId) => inventory.GetAllAliens().LastOrDefault(alien =>
        !inventory.IsAlienEquipped(alien.ItemInformation.InstanceID) && (baseId == null || alien.Representation.AlienBase.BaseID == baseId))
        ?.ItemInformation.InstanceID;
}

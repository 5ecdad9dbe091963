using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementEquipNumAlienDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public int NumAliensToEquip;

    /// <summary>An alien that has to be among them; empty: any will do.</summary>
    [Authored] public string AttemptRequireBaseID = "";
    [Authored] public string OnInventoryEnterDialogue = "";
    [Authored] public string OnEquipCompleteDialogue = "";
}

/// <summary>The team needs so many aliens.</summary>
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

    /// <summary>What is said when the player looks for an alien; may be empty.</summary>
    public string OnInventoryEnterDialog { get; }

    /// <summary>What is said when the player has found one; may be empty.</summary>
    public string OnEquipCompleteDialogue { get; }

    bool HasRequired => AttemptRequireBaseID.Length == 0 || inventory.IsAlienBaseEquipped(AttemptRequireBaseID);
    bool IsEnough => inventory.GetNumEquippedAliens() >= numRequiredEquippedAliens;

    /// <summary>An alien that leaves the team is missed again.</summary>
    public override void UpdateSatisfaction() => SetSatisfied(IsEnough && HasRequired);

    protected override IPromise DoSatisfy()
    {
        if (inventory.GetAllAliens().Count < numRequiredEquippedAliens)
        {
            const string tooFew = "Not enough torks in inventory to equip required amount!";
            Snitch.LogError(tooFew);
            return new Deferred().Reject(new(tooFew));
        }
        if (!HasRequired && FindFree(AttemptRequireBaseID) is { } required)
        {
            var free = inventory.GetAlienLoadOut().FirstOrDefault(static slot => slot.SlottedItem.Length == 0);
            profileInterface.EquipAlien(free?.SlotIndex ?? 0, required);
        }
        foreach (var slot in inventory.GetAlienLoadOut())
            if (!IsEnough && slot.SlottedItem.Length == 0 && FindFree(null) is { } alien) profileInterface.EquipAlien(slot.SlotIndex, alien);
        return new Deferred().Resolve();
    }

    /// <summary>The latest one that isn't in the team.</summary>
    string? FindFree(string? baseId) => inventory.GetAllAliens().LastOrDefault(alien =>
        !inventory.IsAlienEquipped(alien.ItemInformation.InstanceID) && (baseId == null || alien.Representation.AlienBase.BaseID == baseId))
        ?.ItemInformation.InstanceID;
}

/*
 * Guides the player to open a crystal of one kind, and can open the crystals itself. Both
 * UpdateSatisfaction and DoSatisfy pick crystals through IsWanted, so they agree on what counts.
 * DoSatisfy sends one request per matching crystal and doesn't mark the requirement itself;
 * UpdateSatisfaction does so once it finds no match in the inventory.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.SaveLoad;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementOpenLootDescriptor : BaseTutorialRequirementDescriptor
{
    [Authored] public LootBaseScriptable LootBase = null!;
    [Authored] public string OnInventoryEnterDialogue = "";
    [Authored] public string OnOpenCompleteDialogue = "";
}

/// <summary>Asks the player to open a crystal. Satisfied as soon as the inventory has none of this kind (any more).</summary>
public sealed class TutorialRequirementOpenLoot : TutorialRequirement
{
    readonly IReadableInventory inventory;
    readonly IDeferredSave saveManager;
    readonly ProfileInterface profileInterface;
    readonly GameProfileRequestFactory requestFactory;
    readonly LootManipulator lootManipulator;

    public TutorialRequirementOpenLoot(
        TutorialRequirementOpenLootDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        IReadableInventory inventory, IDeferredSave saveManager, ProfileInterface profileInterface, GameProfileRequestFactory requestFactory,
        LootManipulator lootManipulator, SceneDatabase sceneDatabase, VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.inventory, this.saveManager, this.profileInterface) = (inventory, saveManager, profileInterface);
        (this.requestFactory, this.lootManipulator) = (requestFactory, lootManipulator);
        LootBaseID = descriptor.LootBase.BaseID;
        (OnInventoryEnterDialog, OnOpenCompleteDialog) = (descriptor.OnInventoryEnterDialogue, descriptor.OnOpenCompleteDialogue);
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Menu!));
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Home!));
        AddBeg(new TutorialBegOpenLoot(LootBaseID));
        SetAvailable();
    }

    public string LootBaseID { get; }

    /// <summary>The dialogue when the list of crystals opens, before the player has chosen one. May be empty.</summary>
    public string OnInventoryEnterDialog { get; }

    /// <summary>The dialogue when the crystal is open. May be empty.</summary>
    public string OnOpenCompleteDialog { get; }

    public override void UpdateSatisfaction()
    {
        // Once satisfied, a crystal of this kind that arrives later doesn't undo it here.
        if (IsSatisfied.Current) return;
        var crystals = inventory.GetAllLoots();
        for (int i = 0; i < crystals.Count; i++)
            if (IsWanted(crystals[i])) return;
        // Reached only if no crystal matched, which includes an empty inventory.
        SetSatisfied();
    }

    protected override IPromise DoSatisfy()
    {
        // Requested before the first crystal is opened, so that the deferral spans all the
        // requests. Finish hangs on Always, so it also runs when a request fails.
        var deferredSave = saveManager.RequestDeferredSave();
        // The list is built in full before When is called, so the requests start one after another
        // without waiting for each other's answers.
        return Deferred.When([.. inventory.GetAllLoots().Where(IsWanted).Select(Open)]).Always(deferredSave.Finish);
    }

    IPromise Open(ILootInstance loot)
    {
        var request = requestFactory.Create(ProfileModificationReason.OpenLootBox);
        // Fills the request, so it has to run before the request is sent. It asks for the
        // crystal's removal, because UpdateSatisfaction waits for the crystal to be gone.
        lootManipulator.ApplyLootBox(request, loot, removeLootBox: true, CurrencyType.BasicCurrency, currencyAmount: 0);
        return profileInterface.SendCustomRequest(request).Fail(static error => Snitch.LogError("Fail to Open Loot: " + error?.Message));
    }

    /// <summary>
    /// Ignores case, so IDs such as "CrystalA" and "crystala" are the same kind.
    /// </summary>
    bool IsWanted(ILootInstance loot) => loot.LootBase.BaseID.Equals(LootBaseID, StringComparison.OrdinalIgnoreCase);
}

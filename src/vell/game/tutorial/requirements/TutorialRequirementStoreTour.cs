/*
 * Leads the player to one offer of the shop and waits for it to be taken. There are two ways to
 * become satisfied: the signal of a completed purchase with the right placement, or DoSatisfy,
 * which makes the purchase itself. Both compare or look up the same productID, unless override
 * rewards make the lookup needless.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Game.Menu;
using Vell.Game.Profile;
using Vell.Game.Shop;
using Vell.Game.WorldMap;

namespace Vell.Game.Tutorial;

public sealed class TutorialRequirementStoreTourDescriptor : BaseTutorialRequirementDescriptor
{
    /// <summary>The ID of the offer's placement.</summary>
    [Authored] public string productID = "";
    [Authored] public string introDialog = "";

    /// <summary>If not null, these replace the offer's own rewards.</summary>
    [Authored] public FixedRewardsScriptable? overrideFixedRewards;
}

/// <summary>Satisfied when the player has taken a certain offer of the shop, which costs nothing.</summary>
public sealed class TutorialRequirementStoreTour : TutorialRequirement
{
    readonly ProfileInterface profileInterface;
    readonly VellPurchaseDatabase purchaseDatabase;
    readonly string productID;
    readonly IFixedRewards? overrideFixedRewards;

    public TutorialRequirementStoreTour(
        TutorialRequirementStoreTourDescriptor descriptor, ProfileAttributes profileAttributes, OnlineSyncPanel syncPanel,
        ProfileInterface profileInterface, VellPurchaseDatabase purchaseDatabase, SignalBus signalBus, SceneDatabase sceneDatabase,
        VellNavigablePanelDatabase panels)
        : base(descriptor, profileAttributes, syncPanel)
    {
        (this.profileInterface, this.purchaseDatabase) = (profileInterface, purchaseDatabase);
        (productID, overrideFixedRewards) = (descriptor.productID, descriptor.overrideFixedRewards);
        AddBeg(new TutorialBegNavigateToScene(sceneDatabase.Menu!));
        AddBeg(new TutorialBegNavigateToMenuTab(panels.Shop!));
        AddBeg(new TutorialBegShopPurchase(productID, descriptor.introDialog, overrideFixedRewards));
        // Subscribed before the requirement becomes available, so that a purchase made from then
        // on is noticed.
        signalBus.Subscribe<VirtualPurchaseCompleteSignal>(PurchaseComplete);
        SetAvailable();
    }

    void PurchaseComplete(VirtualPurchaseCompleteSignal signal)
    {
        // Purchases of other placements are ignored. The comparison is exact, including case.
        if (signal.PlacementId == productID) SetSatisfied();
    }

    protected override IPromise DoSatisfy()
    {
        // Override rewards come first, and the shop's database is then not asked at all. Rewards
        // are null only if there is no override and the database yields none for this ID.
        var rewards = overrideFixedRewards ?? purchaseDatabase.GetVirtualCurrencyPurchaseInfoForId(productID)?.FixedRewards;
        if (rewards == null) return new Deferred().Reject(new($"The tutorial asks the player to buy '{productID}', but the shop has no such item"));
        // The lottery part is left empty, so only the fixed rewards are specified.
        var information = new RewardInformation { fixedReward = rewards, lotteryReward = new LotteryRewards() };
        // The amount is 0 because the offer is free. Done runs on success only, so a failed
        // purchase leaves the requirement unsatisfied.
        return profileInterface.VirtualCurrencyPurchase(ProfileModificationReason.Shop, information, CurrencyType.BasicCurrency, amount: 0)
            .Done(_ => SetSatisfied());
    }
}

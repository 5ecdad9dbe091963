/*
 * Shows a button for each gift that can be claimed and lets the player claim one or all.
 * BeforeActivation takes the buttons from a pool, and AfterInactivation gives them back. A claim
 * goes to the inbox, whose promise is handed to the reward sequence. AfterSequence then asks the
 * inbox again which gifts are claimed, and updates the buttons and the count. The list
 * activeButtons ties these steps together.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.Menu;
using Vell.Game.Profile;

namespace Vell.Game.Shop;

/// <summary>Lists the gifts that wait for the player. Claimed gifts stay in the list until it is closed.</summary>
public sealed class GiftInboxPanel : DepthPanel
{
    internal const string Template = "Prefabs/UI/GiftInboxPanel";

    [Authored] public Button claimAllButton = null!;
    [Authored] public Label waiting = null!;
    [Authored] public SceneObject nothingHere = null!;

    [Inject] readonly GiftInboxPanelClaimButton.Pool buttonPool = null!;
    [Inject] readonly VellGiftInbox giftInbox = null!;
    [Inject] readonly ShopBannersDatabase shopBannerDatabase = null!;
    [Inject] readonly MenuRewardSequence.Factory rewardSequenceFactory = null!;
    [Inject] readonly RewardDescriptionService rewardDescriptions = null!;
    [Inject] readonly LocalizationHelper texts = null!;
    [Inject] readonly Container services = null!;

    readonly List<GiftInboxPanelClaimButton> activeButtons = [];
    /// <summary>
    /// Created in Initialized, because the factory needs this panel.
    /// </summary>
    MenuRewardSequence rewardSequence = null!;

    /// <summary>
    /// The promise may be rejected already, for example if the gift expired while the panel was
    /// open. The sequence receives it all the same.
    /// </summary>
    public void ClaimReward(string giftID) => Show(giftInbox.ClaimGiftBox(giftID));
    public void ClaimAll() => Show(giftInbox.ClaimAllGiftBoxes());

    protected override void Initialized()
    {
        base.Initialized();
        rewardSequence = rewardSequenceFactory.Create(this);
        claimAllButton.OnClick += ClaimAll;
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        // The banner is looked up here, but its creation is left to the button, which gets Create
        // as a delegate.
        foreach (var gift in giftInbox.GetAvailableGiftBoxes())
            activeButtons.Add(buttonPool.Spawn(new(gift.GiftID, BannerOf(gift).Create, ClaimReward)));
        nothingHere.SetActive(activeButtons.Count == 0);
        UpdateWaitingCount();
    }

    protected override void AfterSequence()
    {
        base.AfterSequence();
        foreach (var button in activeButtons)
            if (giftInbox.HasClaimedGiftBox(button.Id)) button.SetClaimed();
        UpdateWaitingCount();
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        for (int i = activeButtons.Count - 1; i >= 0; i--) buttonPool.Despawn(activeButtons[i]);
        // Without this, the next opening would count and mark buttons that are back in the pool.
        activeButtons.Clear();
    }

    void Show(IPromise<GameProfileModificationResponse> claim) => rewardSequence.ShowSequence(claim);

    void UpdateWaitingCount()
    {
        // Counts only listed gifts: with three buttons and one claimed gift, the result is 2. A
        // gift that arrives while the panel is open isn't included.
        int count = activeButtons.Count(button => !giftInbox.HasClaimedGiftBox(button.Id));
        waiting.Text = texts.GetLocalizedString("panel_gift_waiting", nameof(LocalizedTextCategory.menu)).Replace("[#amount]", $"{count}");
        claimAllButton.Interactable = count > 0;
    }

    /// <summary>Returns the gift's banner. A gift that has arrived since the menu was opened has none yet, so it is generated here.</summary>
    ShopBanner.Factory BannerOf(IGiftBox gift)
    {
        string id = string.IsNullOrEmpty(gift.CustomBannerID) ? gift.GiftID : gift.CustomBannerID;
        if (shopBannerDatabase.IDBanners.TryGetValue(id, out var banner)) return banner.Factory;
        var generated = new ShopBannerGenerated(id, rewardDescriptions.CreateTitleFromRewards(titleOverride: null, gift.FixedRewards), gift.FixedRewards, World.Resources);
        // The container made for this banner keeps its bindings apart from those of the panel's
        // services.
        return services.CreateSubContainer(generated.BindBannerInfo).Resolve<ShopBannerInfo>().Factory;
    }

    public sealed class Factory(DepthPanelServices services) : Factory<GiftInboxPanel>(services, Template)
    {
        /// <param name="onClose">Called when the player goes back.</param>
        public GiftInboxPanel Create(Action onClose) => Open(onClose);
    }
}

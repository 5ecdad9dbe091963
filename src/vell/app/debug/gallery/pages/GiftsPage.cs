/*
 * Lists three gifts whose buttons come from a pool. Build prepares the button template and the
 * installer, and Opened resolves the pool from the list's container and spawns a button for each
 * gift. Claiming one earns 100 coins and plays the reward sequence, and only when that is done is
 * the button marked as claimed.
 */
namespace Vell.App.Debug;

/// <summary>Gifts that can be claimed. Claimed ones stay visible for a while.</summary>
sealed class GiftsPage : GalleryPage
{
    static readonly string[] gifts = ["gift_birthday", "gift_welcome", "gift_daily"];

    public override string Name => "Gifts";
    public override float SecondsAfterInteraction => 4;

    public override void Build(TemplateNode page)
    {
        var list = page.Child("List").At(42, 404, 1041, 1100);
        list.Column(68);
        var button = list.Child("Gift").GiftButton();
        list.Add<ObjectContext>();
        list.Add<GiftInboxPanelInstaller>(installer => (installer.ButtonTemplate, installer.ButtonParent) = (button, list.Transform));
    }

    public override void Opened(SceneObject page)
    {
        var stage = RewardStage.SetUpPage(page);
        var buttons = page.Transform.Find("List")!.Object.Get<ObjectContext>()!.Container!.Resolve<GiftInboxPanelClaimButton.Pool>();
        foreach (string gift in gifts)
        {
            // Declared before Spawn because the claim callback refers to the button that Spawn
            // returns. Being inside the loop, it is a separate variable for each gift.
            GiftInboxPanelClaimButton button = null!;
            button = buttons.Spawn(new(gift, area => CreateBanner(page, gift, area), _ =>
            {
                var rewards = stage.CreateEmptyRewards();
                rewards.collectedCurrencyReward.Add(stage.Earn(CurrencyType.BasicCurrency, 100));
                stage.Panels.RewardSequence(rewards, basePanel: null).Done(button.SetClaimed);
            }));
        }
    }

    /// <summary>
    /// Index 1 is the second button, so the page needs at least two gifts.
    /// </summary>
    public override void Interact(SceneObject page) => page.GetAllInChildren<GiftInboxPanelClaimButton>()[1].ClaimGift();

    /// <summary>
    /// The banner is built under the area that the button hands over, and is wrapped so that
    /// finishing it destroys it.
    /// </summary>
    static FinishableRectContentByDestruction CreateBanner(SceneObject page, string gift, UIRect area)
    {
        var banner = new TemplateNode(area.Object.CreateChild(gift, isRect: true), "gallery/" + gift, page.World.Resources).Fill();
        banner.Picture("kit/banners/" + gift);
        return new(banner.UIRect);
    }
}

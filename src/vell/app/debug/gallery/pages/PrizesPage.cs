/*
 * Shows a crystal's possible prizes by tier, and a shop banner that counts taps. Build prepares
 * the empty panels and the banner's holder; Opened resolves the services, fills a row per tier and
 * configures the banner. A tap goes from the button to the feature's OnClick and on to the
 * callback given in Opened, so the counter works only after that.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>Everything that a crystal may hold, with a row for each number of stars, and a place for one banner.</summary>
sealed class PrizesPage : GalleryPage
{
    /// <summary>How many prizes fit beside the stars.</summary>
    const int MaxInRow = 4;

    public override string Name => "Crystal prizes";

    public override void Build(TemplateNode page)
    {
        page.Child("Rows").At(42, 350, 1041, 700).Panel();
        page.Child("Hint").At(42, 1080, 1041, 70).Text("Possible prizes of a Star Crystal", TextStyles.Label);
        var feature = page.Child("Feature").At(42, 1600, 1041, 490).Panel();
        var holder = feature.Child("Banner").Fill(16, 16, 16, 18);
        holder.Add<RectMask>();
        var bannerFeature = feature.Add<BannerShopFeature>(bannerFeature => bannerFeature.bannerHolder = holder.UIRect);
        feature.Add<Button>().Calls.Add(bannerFeature.OnClick);
        page.Child("Taps").At(42, 2100, 1041, 70).Text("Tap the banner to count taps", TextStyles.Label);
    }

    public override void Opened(SceneObject page)
    {
        var services = RewardStage.SetUpPage(page).Services;
        var crystal = page.World.Resources.Load<LootBaseScriptable>("ScriptableObjects/BaseLoot/Production/CrystalStar");
        var rows = (UIRect)page.Transform.Find("Rows")!;
        float y = -30;
        // Reversed, so that the tier the manager lists last gets the top row.
        foreach (var (tier, items) in services.Resolve<RewardManager>().GetSortedLootRewardsLoadout(crystal.FixedRewards, crystal.LotteryRewards).Reverse())
        {
            // Wraps an object of the opened page, so that the template builders can still be used
            // on it.
            var row = new TemplateNode(rows.Object, "gallery/prizes", page.World.Resources).Child("Tier").Rect(Anchor.Top, 0, y, 1041, 200);
            // Tier 0 keeps the width of one star, while tier 3 gets 180.
            row.Child("Stars").Rect(Anchor.Left, 50, 0, 60 * Math.Max(1, tier), 60).Stars(tier, 56);
            var prizes = services.Resolve<TierRewardComp.Factory>().Create(row.Child("Prizes").Rect(Anchor.Right, 100, 0, 1000, 200).Transform, [.. items.Keys.Take(MaxInRow)], tier);
            prizes.Transform.LocalScale = new(.9f);
            // Rows start at -30, -250 and -470. Three of them, 200 high, end at 670 and fill the
            // panel's 700, so a fourth would leave it.
            y -= 220;
        }

        // Shared with the callback below, so the count lasts as long as the banner keeps that
        // callback.
        int taps = 0;
        page.GetInChildren<BannerShopFeature>()!.Configure(new()
        {
            BannerFactory = ShopPage.CreateBanner(page.Scene!.Container, "banner_royal_title", "royal_wide"),
            onClick = () => page.Transform.Find("Taps")!.Object.Get<Label>()!.Text = $"Taps: {++taps}",
        });
    }

    public override void Interact(SceneObject page) => page.Transform.Find("Feature")!.Object.Get<Button>()!.Click();
}

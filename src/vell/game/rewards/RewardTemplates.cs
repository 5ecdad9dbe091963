namespace Vell.Game.Rewards;

static class RewardTemplates
{
    [Template(RewardDescriptionService.Template)]
    static void Descriptions(TemplateNode node) => node.Add<RewardDescriptionService>(service =>
    {
        service.BasicCurrencySimpleAsset = new("Resources/kit/icons/currency_basic");
        service.PremiumCurrencySimpleAsset = new("Resources/kit/icons/currency_premium");
        service.XpBoosterSimpleAsset = new("Resources/kit/icons/tea");
        service.UnspecifiedItemAvatar = new("Resources/kit/icons/gift");
        service.NoRequiredAdsAsset = new("Resources/kit/icons/ad_video");
    });
}

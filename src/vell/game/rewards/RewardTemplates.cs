/*
 * Builds the art of currencies and supplies RewardDescriptionService with its asset paths. Its
 * complex currency assets have paths of the kind that Currency handles, and all nodes built there
 * share one state machine.
 */
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

static class RewardTemplates
{
    /// <summary>
    /// The picture moves by .2, is back at .4 and rests until 2.4, when the loop starts again. The
    /// clip refers to the child by name, so Currency must keep calling it Picture.
    /// </summary>
    static readonly StateMachine currency = new StateMachine("Currency")
        .State("Rests")
        .State(AnimatorProp.Rejoices, new Clip(2.4f, loops: true).Move("Picture", (0, Vector2.Zero), (.2f, new Vector2(0, .2f), Ease.Out), (.4f, Vector2.Zero, Ease.In), (2.4f, Vector2.Zero)));

    [Template(RewardDescriptionService.Template)]
    static void Descriptions(TemplateNode node) => node.Add<RewardDescriptionService>(service =>
    {
        service.BasicCurrencySimpleAsset = new("Resources/kit/icons/currency_basic");
        service.PremiumCurrencySimpleAsset = new("Resources/kit/icons/currency_premium");
        service.BasicCurrencyComplexAsset = new("Resources/Templates/Currencies/currency_basic");
        service.PremiumCurrencyComplexAsset = new("Resources/Templates/Currencies/currency_premium");
        service.XpBoosterSimpleAsset = new("Resources/kit/icons/tea");
        service.UnspecifiedItemAvatar = new("Resources/kit/icons/gift");
        service.NoRequiredAdsAsset = new("Resources/kit/icons/ad_video");
    });

    /// <summary>The large art of a currency, one unit wide.</summary>
    [Template("Templates/Currencies/*")]
    static void Currency(TemplateNode node)
    {
        // A path ending in currency_basic shows kit/icons/currency_basic, so each currency needs
        // an icon of the same name.
        node.Rect(Anchor.Center, width: 1, height: 1).Child("Picture").Fill().Picture("kit/icons/" + Path.GetFileName(node.TemplatePath));
        node.Add<AnimatorProp>();
        node.Add<Animator>(animator => animator.Machine = currency);
    }
}

/*
 * Builds the HUD with its two currency displays, and defines the state machines that animate them.
 * Hud creates the object tree and hands its parts to a GameHud component, whose constants name the
 * parameters that the transitions test. In hudStates, one layer fades and moves the whole content
 * while the other scales the plus signs. Both currency panels run currencyStates, each on an
 * Animator of its own. Clips find their objects by path, so the names of children must match those
 * paths.
 */
using Vell.Game.Services;

namespace Vell.Game.Menu;

static class HudTemplates
{
    /// <summary>
    /// The path from the HUD's root to the object that holds the currencies. It must follow the
    /// names of the children that Hud creates.
    /// </summary>
    const string Content = "Safe/Content";


    // The keys of clips are (seconds, value). The path "" is the animated object itself.
    static readonly StateMachine hudStates = new StateMachine("Game HUD")
        .Bool(GameHud.IsShown, value: true).Bool(GameHud.LeadsToShop, value: true)
        .State("GameHUDActive", new Clip(1).ShowThroughout(Content).Fade(Content, (0, 1)).Move(Content, (0, 0)))
        .State("GameHUDInactive", new Clip(1).Show(Content, (0, 0)).Fade(Content, (0, 0)).Move(Content, (0, new Vector2(0, 240))))
        .Transition("GameHUDActive", "GameHUDInactive", .16f, Condition.False(GameHud.IsShown))
        .Transition("GameHUDInactive", "GameHUDActive", .28f, Condition.True(GameHud.IsShown))
        .NextLayer()
        .State("LeadsToShop", ScalePlusSigns(size: 1))
        .State("LeadsNowhere", ScalePlusSigns(size: 0))
        .Transition("LeadsToShop", "LeadsNowhere", .16f, Condition.False(GameHud.LeadsToShop))
        .Transition("LeadsNowhere", "LeadsToShop", .28f, Condition.True(GameHud.LeadsToShop));

    /// <summary>
    /// The turning ends after .5 seconds, but the state lasts 1.2, so the panel stays lifted for
    /// another .7 seconds before Rests lowers it.
    /// </summary>
    static readonly StateMachine currencyStates = new StateMachine("Currency")
        .Trigger(GameHud.Wiggles)
        .State("Rests", new Clip(1).Turn("", (0, 0)).Set<Canvas>("", static (panel, isLifted) => panel.OverridesSorting = isLifted > 0, (0, 0)))
        .State("Wiggles", new Clip(1.2f).Turn("", (0, 0), (.07f, -4), (.17f, 4), (.27f, -3), (.37f, 2), (.5f, 0))
            .Scale("", (0, 1), (.1f, 1.1f), (.5f, 1)).Set<Canvas>("", static (panel, isLifted) => panel.OverridesSorting = isLifted > 0, (0, 1)))
        .FromAny("Wiggles", duration: 0, Condition.Triggered(GameHud.Wiggles))
        .Transition("Wiggles", "Rests", duration: 0, Condition.Played());

    [Template(GameHud.Template)]
    static void Hud(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Currencies);
        var content = node.Child("Safe").KeepInSafeArea().Child("Content").StretchingArea(0, 0, 1125, 200);
        var group = content.Add<CanvasGroup>();
        var animator = node.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (hudStates, true));
        var version = node.Child("Version").At(0, 0, 1125, 40);
        var bar = node.Add<GameHud>(bar =>
        {
            (bar.Canvas, bar.ContentLayout, bar.Animator, bar.FadeGroup) = (node.Object.Get<Canvas>()!, content.UIRect, animator, group);
            (bar.DebugVersionTextContainer, bar.shopPanel) = (version.UIRect, node.Resources.Load<NavigablePanelScriptable>("ScriptableObjects/NavigablePanels/Shop"));
        });
        // The currencies are added after the GameHud component, because their buttons call its
        // SendToShopTab.
        bar.SoftCurrencyAnimator = AddCurrency(70, CurrencyType.BasicCurrency, "kit/icons/currency_basic", "coins");
        bar.HardCurrencyAnimator = AddCurrency(450, CurrencyType.PremiumCurrency, "kit/icons/currency_premium", "gems");

        Animator AddCurrency(float x, CurrencyType type, string icon, string shopTab)
        {
            // The child is named after the enum value, from which ScalePlusSigns builds its paths
            // too.
            var panel = content.Child(type.ToString()).At(x, 78, 330, 84);
            var amount = panel.Pill(icon, "0", hasPlus: true);
            // Pill has just created the child "Icon", so this must come after it.
            panel.Transform.Find("Icon")!.Object.Add<Bump>();
            // While the display wiggles, this canvas lifts it above a window that darkens the currencies.
            panel.Add<Canvas>(canvas => canvas.SortingLayer = (int)ScreenLayer.Notes);
            panel.Add<CurrencyDisplay>(display => (display.AmountText, display.CurrencyType) = (amount, type));
            // Adds 25 above and below, so that a panel 84 high reacts to taps over a height of
            // 134.
            panel.ExtendTouchArea(25);
            panel.Add<Button>().Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral).Calls.Add(bar.SendToShopTab, shopTab);
            return panel.Add<Animator>(animator => (animator.Machine, animator.IsUnscaled) = (currencyStates, true));
        }
    }

    /// <summary>
    /// Holds both plus signs at one size: 1 shows them, 0 makes them vanish. The transitions blend
    /// between the two.
    /// </summary>
    static Clip ScalePlusSigns(float size) =>
        new Clip(1).Scale($"{Content}/{CurrencyType.BasicCurrency}/Plus", (0, size)).Scale($"{Content}/{CurrencyType.PremiumCurrency}/Plus", (0, size));
}

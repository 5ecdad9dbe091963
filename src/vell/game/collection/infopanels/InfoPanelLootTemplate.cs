/*
 * Builds the crystal page's objects and stores in InfoPanelLoot's fields those that the page fills
 * later. Loot lays out the figure's area and the panel, and calls AddChance for each chance box.
 * The order in which the two lists are filled is the order in which InfoPanelLoot assigns tiers
 * and deals rewards.
 */
using Vell.Game.Menu;

namespace Vell.Game.Collection;

static class InfoPanelLootTemplate
{
    [Template(InfoPanelLoot.Template)]
    static void Loot(TemplateNode node)
    {
        var page = node.DepthScreen<InfoPanelLoot>(out var safeArea, out _);
        safeArea.InfoBackground("glow_violet", 620, Color.FromHex("#3E2AA0"));
        page.InfoName = safeArea.InfoTitle(84);
        safeArea.Child("Shadow").At(160, 1130, 800, 170).Picture("kit/fx/shadow", keepsShape: false);
        safeArea.Child("Pedestal").At(202, 896, 720, 381).Picture("kit/frames/pedestal");
        page.SpriteArtArea = safeArea.Child("Crystal").At(232, 424, 660, 660).UIRect;

        var panel = safeArea.Child("Panel").Rect(Anchor.Bottom, 0, 34, 1057, 858).Panel();
        panel.AddSectionTitle(UIText.Menu("panel_info_loot_chances"), 1350);
        var chances = panel.Child("Chances").At(66, 1418, 996, 180);
        chances.Row(12);
        // The number of boxes is also the number of star tiers that InfoPanelLoot requests, best
        // first. Three times 324 plus two gaps of 12 fills the width of 996.
        for (int i = 0; i < 3; i++) page.allChanceComps.Add(AddChance(chances.Child("Chance").PreferredSize(324, 180), isBest: i == 0));

        panel.AddSectionTitle(UIText.Menu("panel_info_loot_examples"), 1630);
        // With more than four rewards, InfoPanelLoot keeps replacing the cards in rounds.
        for (int i = 0; i < 4; i++)
        {
            var feature = panel.Child("Feature").At(62 + i * 254, 1724, 238, 300);
            page.rewardFeatures.Add(feature.PreviewPair(.956f, new(26, -30)));
            // RunRewardFeatures plays this on every card it reveals, without a null check.
            feature.Add<Bump>();
        }
        panel.Child("More").At(132, 2052, 860, 76).Text(UIText.Menu("panel_info_loot_more"), TextStyles.Label with { Size = 40 });
    }

    static LootChanceComp AddChance(TemplateNode node, bool isBest)
    {
        node.Well();
        var stars = node.Child("Stars").Strip(Anchor.Top, 60, -20).Stars(StarRow.MaxStars, 54);
        var style = TextStyles.Display(60);
        // Stays empty until LootChanceComp.Configure sets the percentage.
        var percent = node.Child("Percent").Strip(Anchor.Bottom, 80, 18, 20, 20).Text("", isBest ? style with { Fill = Color.FromHex("#FFE9A8") } : style);
        return node.Add<LootChanceComp>(chance => (chance.stars, chance.percentText) = (stars, percent));
    }
}

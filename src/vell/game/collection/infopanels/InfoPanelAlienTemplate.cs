/*
 * Builds the alien's page as a tree of nodes and stores the parts in the fields that
 * InfoPanelAlien reads when it is configured. The method Alien is registered under the template
 * path that the page's Factory passes on. It places the title, figure, next level's card and sale
 * buttons first, then the panel with the level, stats, abilities and purchase area. Stat and
 * AddAbility each build one piece and return its component. Changing texts start empty, because
 * the page fills them in for the alien on show.
 */
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

static class InfoPanelAlienTemplate
{
    static readonly StateMachine sidePanelStates = InfoPageTemplates.SidePanelStates("Alien's page");

    [Template(InfoPanelAlien.Template)]
    static void Alien(TemplateNode node)
    {
        var page = node.DepthScreen<InfoPanelAlien>(out var safeArea, out _);
        safeArea.InfoBackground("glow_violet", 670);
        page.InfoName = safeArea.InfoTitle();
        page.AddFigure(safeArea, feetY: 1002, size: 593);
        // The two areas are written straight into the page's fields. InfoPanelAlien.Configure
        // later creates the picture and the labels inside them.
        var nextLevelCard = safeArea.Child("Next").At(870, 750, 249, 300).ElementCard(out page.levelUpViewSpriteArea, out page.levelUpViewInfoArea);
        // The card is laid out at 249 by 300 and then shrunk with its contents, so it covers about
        // 187 by 225.
        nextLevelCard.Transform.LocalScale = new(.75f);
        page.levelUpView = nextLevelCard.Object.Get<TierFrame>()!;
        page.AddSaleButtons(safeArea.Child("Beside").StretchingArea(34, 590, 1057, 150), 600, sidePanelStates);
        page.dismissPanelButton.Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral);

        var panel = safeArea.Child("Panel").StretchingArea(34, 1040, 1057, 1128).Panel();
        page.AddLevel(panel, 1060);
        // Not the order on the screen, where health and strength form the upper row.
        // InfoPanelAlien casts a stat's index to AlienStatType, so move a stat by its coordinates,
        // not by its place in this array.
        page.stats =
        [
            Stat("smart", 570, 1290), Stat("speed", 66, 1290), Stat("strength", 570, 1164), Stat("health", 66, 1164),
        ];
        panel.AddSectionTitle(UIText.Menu("panel_info_alien_abilities"), 1420);
        var list = panel.Child("Abilities").StretchingArea(50, 1478, 1025, 462);
        // InfoPanelAlien puts further rows under this row's parent, so the same scroll column
        // arranges them too.
        page.abilityCompTemplate = AddAbility(list.ScrollColumn(8, new(12, 4, 12, 12)).Child("Ability"));
        // ScrollColumn has to run before this lookup, which finds the ScrollView on the list's own
        // object.
        page.ContentScrollView = list.Object.Get<ScrollView>();
        list.FadeAtEnds(InfoPageTemplates.PanelColor);
        page.LevelUpButtonArea = panel.Child("LevelUp").At(66, 1958, 994, 172).UIRect;

        // Coordinates are counted from the page's corner, even inside the panel: the panel begins
        // at 1040, so a stat at 1164 is 124 below its top.
        StatLine Stat(string stat, float x, float y)
        {
            var line = panel.Child(stat).At(x, y, 488, 112).Well();
            line.Child("Icon").Rect(Anchor.Left, 20, 0, 84, 84).Picture("kit/icons/stat_" + stat);
            var row = line.Child("Row").Fill(114, 0, 22);
            row.Row(14);
            var name = row.Child("Name");
            // The name takes the width that the numbers leave over, which pushes them to the right
            // edge.
            name.Add<LayoutElement>(element => element.FlexibleWidth = 1);
            name.Text(UIText.Menu("stat_" + stat), TextStyles.Label, TextAlign.Left);
            var value = Number("Value", TextStyles.Number with { Outline = 4, Shadow = 3 });
            var gain = Number("Gain", TextStyles.Display(36) with { Fill = Palette.Gain });
            var bump = value.Object.Add<Bump>();
            return line.Add<StatLine>(statLine => (statLine.value, statLine.gain, statLine.bump) = (value, gain, bump));

            Label Number(string part, TextStyle style) => row.Child(part).Centered().Text("", style);
        }
    }

    /// <summary>Builds a row about an ability. Long texts make it higher.</summary>
    static InfoPanelAlienAbilityComp AddAbility(TemplateNode row)
    {
        // The least height of 132 equals the icon's 110 plus 6 and 16 of padding.
        row.Add<LayoutElement>(size => (size.PreferredWidth, size.MinHeight) = (1001, 132));
        // A child of its own: on the row itself, the frame's sprite would determine the row's height.
        row.Child("Frame").Fill().LightPanel().Add<LayoutElement>(frame => frame.IgnoresLayout = true);
        row.Row(24, Alignment.MiddleLeft).Padding = new(22, 6, 30, 16);
        var icon = row.Child("Icon").PreferredSize(110, 110).Picture("kit/tiles/base_ability1");
        var texts = row.Child("Words");
        // Keeps a long description from demanding width for itself in the row's layout.
        texts.Add<LayoutElement>().PreferredWidth = 0;
        var column = texts.Column(-6, Alignment.MiddleLeft);
        (column.Padding, column.ExpandsWidth) = (new(0, 10, 0, 0), true);
        var head = texts.Child("Head");
        head.Row(20, Alignment.MiddleLeft);
        var name = head.Child("Name").Text("", TextStyles.Number with { Outline = 4, Shadow = 3 }, TextAlign.Left);
        var damage = head.Child("Damage").Text("", TextStyles.Display(38) with { Fill = Palette.LightAmber });
        var description = texts.Child("Description").Paragraph("", TextStyles.Body with { Size = 36 }, TextAlign.Left);
        var locked = texts.Child("Locked").PreferredSize(0, 66).Text("", TextStyles.Body with { Size = 36 }, TextAlign.Left);
        return row.Add<InfoPanelAlienAbilityComp>(ability =>
        {
            (ability.nameText, ability.descriptionText, ability.damageText) = (name, description, damage);
            (ability.spriteImage, ability.lockedText) = (icon, locked);
        });
    }
}

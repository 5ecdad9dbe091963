/*
 * Builds the title card: a dark backdrop with glows, rays, ribbon, logo and sparkles, and a hint
 * to tap below them. Everything hangs under content, which also carries the button, so the whole
 * area closes the card and not just the hint.
 */
namespace Vell.Game.Menu;

static class TitleCardTemplate
{
    [Template(TitleCardPanel.Template)]
    static void TitleCard(TemplateNode node)
    {
        var card = node.SequenceScreen<TitleCardPanel>(out var content, layer: ScreenLayer.Windows);
        content.Child("Night").Fill().Flat(Palette.Night.WithAlpha(.8f)).RaycastTarget = false;
        content.Child("Glow").At(-340, 40, 1800, 1400).Picture("kit/fx/glow_violet", keepsShape: false);
        var rays = content.Child("Rays").At(-440, -240, 2000, 2000);
        rays.Picture("kit/fx/rays").Color = Color.White.WithAlpha(.4f);
        rays.Add<Spin>();
        content.Child("Light").At(-40, 180, 1200, 1200).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.8f);
        content.Child("Ribbon").At(-60, 700, 1245, 775).Picture("kit/fx/ribbon");
        content.Child("Logo").At(57, 420, 1010, 572).Centered().Picture("kit/logo").Object.Add<Bob>();
        // Each entry holds x, y and one length for both sides: the first sparkle is 70 by 70 at
        // (115, 435).
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(115, 435, 70), (965, 515, 90), (858, 398, 44), (67, 775, 50), (1010, 870, 60)])
            content.Child("Sparkle").At(x, y, size, size).Picture("kit/fx/sparkle");
        var hint = content.Child("Hint").At(62, 1370, 1000, 100);
        hint.Row(14);
        hint.Child("Icon").PreferredSize(74, 74).Picture("kit/icons/tap");
        hint.Child("Text").Text(UIText.Menu("panel_battleresult_instruction_tap_to_finish"), TextStyles.Section with { Fill = TextStyles.TitleGold }).UpperCase = true;
        // Further taps while the card closes do nothing, because CloseTitleScreen returns early
        // once it has run.
        content.Add<Button>(button => button.Moves = false).Calls.Add(card.CloseTitleScreen);
    }
}

/*
 * Builds the node tree of the credits screen, whose scroll view is handed to CreditsPanel. Credits
 * stacks a title, four person rows, a figure, a longer text and a closing line at fixed offsets
 * from the top, so a block that grows means moving those below it by hand. AddPerson mirrors its
 * row at odd indexes.
 */
using Vell.Framework.Localization;

namespace Vell.Game.Menu;

static class CreditsTemplate
{
    [Template(CreditsPanel.Template)]
    static void Credits(TemplateNode node)
    {
        var credits = node.DepthScreen<CreditsPanel>(out var safeArea, out var body);
        safeArea.Add<GameHUDConfig>(hud => (hud.Priority, hud.IsVisible) = (2, false));
        safeArea.ScreenTitle(UIText.Menu("panel_options_credits"));
        // The last block starts at 2300 and is 120 high, which leaves 40 of the 2460 below it.
        // More content needs a larger height here.
        var rows = body.ScrollBody(spacing: 0, above: 20).Child("Rows").PreferredSize(ScreenInfo.CanvasWidth, 2460);
        // CreditsPanel uses this field without a null check, so it must be set while the template
        // is built.
        credits.scrollRect = body.Object.Get<ScrollView>()!;
        rows.Child("Title").Strip(Anchor.Top, 120, -20, 40, 40).Text(new UIText("credits_title", LocalizedTextCategory.credits), TextStyles.ScreenTitle with { Size = 76 }).UpperCase = true;
        AddPerson(rows, 0, "isha", "credits_art", "credits_art");
        AddPerson(rows, 1, "nima", "credits_code", "credits_code");
        AddPerson(rows, 2, "brann", "credits_design", "credits_design");
        AddPerson(rows, 3, "lumbell", "credits_sound", "music");

        var host = rows.Child("Host").Rect(Anchor.Top, 0, -1180, 600, 460);
        host.Child("Glow").Rect(Anchor.Center, 0, 0, 600, 600).Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.6f);
        host.Child("Shadow").Rect(Anchor.Bottom, -8, -6, 310, 64).Picture("kit/fx/shadow");
        AddFigure(host.Child("Figure").Rect(Anchor.Bottom, -22, 14), "vell", "win", .74f);
        host.Child("Tea").Rect(Anchor.Bottom, 246, 20, 140, 140).Picture("kit/icons/tea");
        var others = rows.Child("Others").Strip(Anchor.Top, 560, -1690, 60, 60).Paragraph("", TextStyles.OnPicture, TextAlign.Center);
        // Replaces references to localised texts, such as [credits/credits_tea], in the text file.
        rows.Add<LocalizedRegexMatchedText>(text =>
            (text.Text, text.TextSource, text.Pattern) = (others, node.Resources.Load<TextResource>("Texts/Credits"), @"\[(?<category>\w+)/(?<id>\w+)\]"));
        rows.Child("Thanks").Strip(Anchor.Top, 120, -2300, 100, 100).Text(new UIText("credits_thanks", LocalizedTextCategory.credits), TextStyles.OnPicture);
    }

    static void AddPerson(TemplateNode rows, int index, string figure, string role, string icon)
    {
        bool isRight = index % 2 == 1;
        var align = isRight ? TextAlign.Right : TextAlign.Left;
        // Rows lie 256 apart. Index 3 starts at -948 and, being 196 high, ends at -1144, just
        // above the figure at -1180; a fifth would overlap it. The shift of 55 is half of the 110
        // by which the mount sticks out, so that both together stay centred.
        var row = rows.Child("Person").Rect(Anchor.Top, isRight ? -55 : 55, -180 - index * 256, 891, 196).Panel();
        var mount = row.Child("Mount").Rect(isRight ? Anchor.Right : Anchor.Left, isRight ? 110 : -110, 0, 250, 250);
        mount.Picture("kit/frames/mount");
        var face = mount.Child("Face").Rect(Anchor.Center, 0, 2, 174, 174);
        face.Transform.LocalScale = new(isRight ? -1 : 1, 1, 1);
        face.Picture($"fighters/{figure}/portrait").Type = ImageType.Round;

        // The mount covers 250 - 110 = 140 of the row, so a margin of 164 keeps the text 24 away
        // from it.
        var line = row.Child("Role").Strip(Anchor.Top, 84, -14, 164, 164);
        line.Row(16, isRight ? Alignment.MiddleRight : Alignment.MiddleLeft);
        // The order of the children sets their order in the line, so the icon ends up on the
        // portrait's side in both variants.
        if (!isRight) AddIcon();
        line.Child("Text").Text(new UIText(role, LocalizedTextCategory.credits), TextStyles.Label with { Size = 42 }, align);
        if (isRight) AddIcon();
        // The key is derived from the role's: credits_art needs a second text, credits_art_names.
        row.Child("Name").Strip(Anchor.Bottom, 84, 22, 164, 164).Text(new UIText(role + "_names", LocalizedTextCategory.credits), TextStyles.Display(58), align);

        void AddIcon() => line.Child("Icon").PreferredSize(76, 76).Picture("kit/icons/" + icon);
    }

    static void AddFigure(TemplateNode node, string name, string animation, float scale) => node.Add<SkeletonGraphic>(figure =>
        (figure.Data, figure.Scale, figure.FirstAnimation) = (node.Resources.Load<SkeletonData>("fighters/" + name), scale, animation));
}

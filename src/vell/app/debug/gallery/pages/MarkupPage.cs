/*
 * Lists sample texts on one tall panel: first a sentence in each of seven languages, then one line
 * for each kind of markup. Build places everything from top to bottom with a single running y, so
 * a new entry or a changed step moves all that follows it.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>All text markup, and texts in the seven languages.</summary>
sealed class MarkupPage : GalleryPage
{
    /// <summary>
    /// Each sentence has the same currency style and the same green number, so that markup can be
    /// compared between scripts. The accented, Cyrillic and Korean letters show whether the font
    /// has them.
    /// </summary>
    static readonly (string Language, string Text)[] lines =
    [
        ("English", "Open now for <style=\"PremiumCurrency\"></style> 12 and <color=green>+8,5 %</color> health"),
        ("Español", "¡Ábrelo ya por <style=\"PremiumCurrency\"></style> 12 y consigue <color=green>+8,5 %</color> de salud!"),
        ("Português", "Abra já por <style=\"PremiumCurrency\"></style> 12 e ganhe <color=green>+8,5 %</color> de saúde: coração, irmão"),
        ("Italiano", "Aprilo per <style=\"PremiumCurrency\"></style> 12: è più forte, <color=green>+8,5 %</color> di salute"),
        ("Türkçe", "<style=\"PremiumCurrency\"></style> 12 karşılığında aç: ışık, güç, değişim, <color=green>+8,5 %</color> sağlık"),
        ("Русский", "Открой за <style=\"PremiumCurrency\"></style> 12 и получи <color=green>+8,5 %</color> здоровья, объём, ёж, щит"),
        ("한국어", "<style=\"PremiumCurrency\"></style> 12개로 지금 열기: 체력 <color=green>+8,5 %</color> 증가, 별똥별"),
    ];

    public override string Name => "Markup and languages";

    public override void Build(TemplateNode page)
    {
        var panel = page.Child("Panel").StretchingArea(42, 210, 1041, 1950).Panel();
        // Seven languages at 190 each take y from 240 to 1570. Six tags at 88 each then take it to
        // 2098, just inside the panel, which ends at 210 + 1950 = 2160.
        float y = 240;
        foreach (var (language, text) in lines)
        {
            panel.Child(language).At(90, y, 945, 60).Text(language, TextStyles.Number, TextAlign.Left);
            panel.Child("Text").At(90, y + 60, 945, 110).Paragraph(text, TextStyles.Body, TextAlign.Left);
            y += 190;
        }
        (string Tag, string Text)[] tags =
        [
            ("s", "Was <s>100</s>, now <style=\"BasicCurrency\"></style> 80"),
            ("color", "<color=#FF63B8>pink</color> <color=orange>orange</color> <color=#20D3B880>half teal</color>"),
            ("size", "<size=60>Big</size> and <size=75%>small</size>"),
            ("mspace", "<mspace=0.62em>11:11:08</mspace> keeps its width"),
            ("font", "<font=\"Rubik_900Black\">Another font</font> in a line"),
            ("none", "2 < 3 and <unknown> stay as they are"),
        ];
        // The entry "none" is the counterexample: a lone < and an unknown tag, which have to
        // appear as plain text.
        foreach (var (tag, text) in tags)
        {
            panel.Child(tag).At(90, y, 945, 84).Text(text, TextStyles.Body with { Size = 42 }, TextAlign.Left);
            y += 88;
        }
    }
}

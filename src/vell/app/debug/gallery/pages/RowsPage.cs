/*
 * Fills two scrolling areas to try out long content. The strip holds real objects for all its
 * cards and scrolls sideways behind a mask. The list gets one pattern row, a count and a callback
 * that fills a row for a given index, so its few objects can stand in for all the rows.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A list of a thousand rows that is made of a dozen objects, and a row of cards that scrolls sideways.</summary>
sealed class RowsPage : GalleryPage
{
    const int CardCount = 20, CardWidth = 190, CardSpacing = 16, CardPadding = 10;

    public override string Name => "A thousand rows";

    public override void Build(TemplateNode page)
    {
        var strip = page.Child("Strip").At(42, 210, 1041, 250);
        strip.Add<TouchArea>();
        strip.Add<RectMask>();
        var cards = strip.Child("Cards");
        cards.Row(CardSpacing).Padding = new(CardPadding);
        // The content's width is worked out by hand: 2 * 10 + 20 * (190 + 16) - 16 = 4124, where
        // the last 16 comes off because 20 cards have only 19 gaps. The strip shows 1041 of it.
        cards.Rect(Anchor.Left, 0, 0, 2 * CardPadding + CardCount * (CardWidth + CardSpacing) - CardSpacing, 250);
        // Tier and stars run from 1 to 5 and start again, so the sixth card has tier 1.
        for (int i = 0; i < CardCount; i++) cards.Child("Card").PreferredSize(CardWidth, 230).Card(tier: i % 5 + 1, stars: i % 5 + 1, $"{i + 1}");
        strip.Add<ScrollView>(scroll => (scroll.Content, scroll.Horizontal, scroll.Vertical) = (cards.UIRect, true, false));

        var rows = page.Child("Rows").StretchingArea(42, 480, 1041, 1722).ScrollRows(14, out var content, new(0, 10, 0, 60));
        var row = content.Child("Row").Rect(Anchor.Top, 0, 0, 1041, 170);
        row.MakeTappable();
        row.Child("Icon").Rect(Anchor.Left, 40, 4, 110, 110).Picture("kit/icons/gift");
        row.Child("Text").Fill(180, 0, 300, 8).Text("", TextStyles.Section, TextAlign.Left);
        row.Child("Open").Rect(Anchor.Right, -30, 4, 230, 118).Button(KitColor.Teal, "Open", size: 42);
        rows.Row = row.Object;
        string[] icons = ["gift", "trophy", "calendar", "map", "star_full", "currency_basic"];
        // Row objects are reused, so the callback must set everything that depends on the index,
        // or a row would keep what it showed before. The icons repeat after six: the last row has
        // i = 999, and 999 % 6 = 3 gives the map.
        rows.Show(1000, (row, i) =>
        {
            row.Transform.Find("Text")!.Object.Get<Label>()!.Text = $"Row {i + 1}";
            row.Transform.Find("Icon")!.Object.Get<Image>()!.Sprite = page.Sprite("kit/icons/" + icons[i % icons.Length]);
        });
    }
}

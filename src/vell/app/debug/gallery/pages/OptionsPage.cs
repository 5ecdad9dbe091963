/*
 * Lays out a fixed settings screen from the kit's builders, with sample texts and states and no
 * handlers of its own. Build places everything in one pass from constant coordinates, Switch
 * repeats the tile for Sound and Music, and Big is the text size they share with the wells below.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A whole screen made of the builders, to hold beside its drawing.</summary>
sealed class OptionsPage : GalleryPage
{
    public override string Name => "A whole screen";

    public override void Build(TemplateNode page)
    {
        var panel = page.Child("Panel").At(42, 232, 1041, 900).Panel();
        Switch(panel, 78, "Sound", "kit/icons/sound", isOn: true);
        Switch(panel, 570, "Music", "kit/icons/music_off", isOn: false);

        var power = panel.Child("Power").At(78, 524, 969, 136).Well();
        power.Child("Icon").At(107, 547, 90, 90).Picture("kit/icons/battery");
        power.Child("Text").At(224, 557, 600, 70).Text("Save power", Big, TextAlign.Left);
        power.Child("Toggle").At(864, 546, 156, 92).Toggle(isOn: true);

        var sell = panel.Child("Sell").At(78, 684, 969, 412).Well();
        sell.Child("Icon").At(106, 714, 92, 92).Picture("kit/icons/sell");
        sell.Child("Text").At(224, 725, 780, 70).Text("Sell newcomers at once", Big, TextAlign.Left);
        sell.Child("Hint").At(112, 815, 880, 60).Text("Weak aliens from crystals turn into gems.", TextStyles.Small with { Size = 36, Fill = Color.FromHex("#A997FF") }, TextAlign.Left);
        sell.Child("Which").At(112, 918, 901, 136).DropDown("Two stars and under", "Everybody");

        // Pairs: an even entry is both node name and caption, and the next one is the icon's file
        // name. The loop's 4 is the number of pairs, so both must change together. For i = 3 it
        // reads entries 6 and 7 and places Credits at x 574, y 1404.
        string[] buttons = ["Account", "insecure", "Code", "ticket", "Privacy", "document", "Credits", "tab_team"];
        for (int i = 0; i < 4; i++)
            page.Child(buttons[i * 2]).At(42 + i % 2 * 532, 1180 + i / 2 * 224, 509, 196)
                .Button(KitColor.Violet, buttons[i * 2], "kit/icons/" + buttons[i * 2 + 1], 48, 108);
        page.Child("Version").At(262, 1810, 600, 60).Text("Vell 1.0  •  7QK4-M2XD", TextStyles.Small with { Size = 36, Fill = Palette.FaintLilac });
    }

    static TextStyle Big { get; } = TextStyles.Body with { Size = 44 };

    /// <summary>
    /// Children take the same coordinates as the tile, not offsets from its corner, so x is added
    /// for them again: with x = 570 the icon sits at 618.
    /// </summary>
    static void Switch(TemplateNode panel, float x, string name, string icon, bool isOn)
    {
        var tile = panel.Child(name).At(x, 270, 476, 230).LightPanel();
        tile.Child("Icon").At(x + 48, 310, 128, 128).Picture(icon);
        tile.Child("Text").At(x + 196, 301, 250, 70).Text(name, Big with { Fill = Color.White }, TextAlign.Left);
        tile.Child("Toggle").At(x + 190, 376, 156, 92).Toggle(isOn);
    }
}

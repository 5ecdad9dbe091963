/*
 * Builds a map of 3000 by 3000 units inside a masked view, with four background layers and 36
 * places, and a panel to tune its movement. ScrollRectInstaller receives the view, the content and
 * the limits. The toggle and the slider below write to the same installer's Config later, while
 * the page is open.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A large map that can be moved and zoomed with fingers or the mouse wheel.</summary>
sealed class MapPage : GalleryPage
{
    const float Size = 3000, Friction = 3500;

    public override string Name => "Map scrolling and zoom";

    public override void Build(TemplateNode page)
    {
        var view = page.Child("Map").StretchingArea(42, 210, 1041, 1700);
        view.Add<TouchArea>();
        view.Add<RectMask>();
        view.Add<ObjectContext>();
        var content = view.Child("Content").Rect(Anchor.Center, 0, 0, Size, Size);
        foreach (string layer in (ReadOnlySpan<string>)["0_sky", "1_nebula", "2_stars_far", "3_stars_near"])
            content.Child(layer).Fill().Picture("kit/backgrounds/map_" + layer, keepsShape: false);
        string[] icons = ["planet_bloom", "planet_ember", "planet_frost", "crystal_star_large", "gift"];
        for (int i = 0; i < 36; i++)
        {
            // Six places to a row, 480 apart, with odd rows shifted by 160. Place 7 is in column 1
            // of row 1: x = 100 + 480 + 160 = 740, y = -100 - 480 = -580. The rightmost edge is
            // 100 + 2400 + 160 + 240 = 2900, still on the map.
            var location = content.Child($"Place {i}").Rect(Anchor.TopLeft, 100 + i % 6 * 480 + i / 6 % 2 * 160, -100 - i / 6 * 480, 240, 280);
            // Since 7 and the five icons share no factor, the index runs 0, 2, 4, 1, 3 and uses
            // them all before it repeats.
            location.Child("Picture").Strip(Anchor.Top, 220).Picture("kit/icons/" + icons[i * 7 % icons.Length]);
            location.Child("Text").Strip(Anchor.Bottom, 60).Text($"Place {i + 1}", TextStyles.Label);
        }
        var installer = view.Add<ScrollRectInstaller>(installer =>
        {
            (installer.Viewport, installer.Content, installer.MaxMagnification) = (view.UIRect, content.UIRect, 2.5f);
            (installer.Config.PermitZooming, installer.Config.TranslationDeceleration) = (true, Friction);
        });

        var panel = page.Child("Panel").At(42, 1930, 1041, 240).Panel();
        panel.Child("Text").At(92, 1955, 700, 90).Text("Stretch beyond the edges", TextStyles.Label, TextAlign.Left);
        // The toggle is the reverse of the setting: on means elastic, so HardClamp is off.
        panel.Child("Elastic").At(880, 1955, 156, 92).Toggle(isOn: true).OnChanged += isOn => installer.Config.HardClamp = !isOn;
        panel.Child("Text").At(92, 2055, 300, 90).Text("Friction", TextStyles.Label, TextAlign.Left);
        // At least 100, because a map without friction would never stop.
        panel.Child("Friction").At(400, 2055, 636, 90).Slider(value: Friction, max: 10000).OnChanged += value => installer.Config.TranslationDeceleration = value + 100;
    }

    public override void Interact(SceneObject page)
    {
        var agent = page.GetInChildren<ScrollAgent>()!;
        // The magnification of 2 is below the maximum of 2.5 set in Build.
        agent.AdjustMagnification(2, frameFocalPos: new(400, 300));
    }
}

/*
 * Builds the launch screen as a tree of nodes and hands the parts that change to one
 * LaunchSequencePanel. The hero windows are added between the back picture and the frame, and the
 * boosts, energy amounts and count come after the frame. AddHero, AddEnergy and AddBoost each
 * build one side, so the two sides differ only in their names and places.
 */
using Vell.Game.Menu;

namespace Vell.Arena;

/// <summary>Covers the board while the aliens come down, and shows both heroes with the boosts that they begin with.</summary>
static class LaunchTemplate
{
    public const string Path = "Playables/LaunchPlayable";

    static readonly TextStyle countStyle = TextStyles.Display(140) with
    {
        Fill = CornerColors.Vertical(Color.White, Color.FromHex("#FFC24A")),
        OutlineColor = Color.FromHex("#7A2A0E"),
        Outline = 12,
    };

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Screens, order: 5);
        var content = node.Child("Safe").KeepInSafeArea().Child("Panel").StretchingArea(36, 1268, 1053, 902);
        content.Child("Back").Fill().Picture("kit/stadium/launch_back", keepsShape: false);
        var left = AddHero("Left", 66, 480, 288);
        var right = AddHero("Right", 582, 477, 842);
        // The negative width mirrors the picture, so the right hero looks the opposite way to its
        // artwork.
        right.LocalScale = new(-1, 1, 1);
        content.Child("Frame").Fill().Picture("kit/stadium/launch_panel", keepsShape: false);
        var (leftTitle, leftIcon) = AddBoost("LeftBoost", 72);
        var (rightTitle, rightIcon) = AddBoost("RightBoost", 672);
        var (leftEnergy, rightEnergy) = (AddEnergy("LeftEnergy", 84), AddEnergy("RightEnergy", 841));
        var number = content.Child("Count").At(447, 1850, 200, 170).Text("3", countStyle);
        // Mind the panel's names: firstHero and secondHero take the energy sources, while the hero
        // pictures go into spriteRect and secondSpriteRect. First is the left side.
        node.Add<LaunchSequencePanel>(panel =>
        {
            (panel.spriteRect, panel.secondSpriteRect) = (left, right);
            (panel.firstLaunchText, panel.secondLaunchText) = (leftTitle, rightTitle);
            (panel.firstHero, panel.secondHero) = (leftEnergy, rightEnergy);
            (panel.firstIcon, panel.secondIcon, panel.count) = (leftIcon, rightIcon, number);
        });
        // Stays hidden after building until something activates it.
        node.Object.SetActive(false);

        // Only the part of the picture between the frames is visible.
        UIRect AddHero(string name, float x, float width, float middle)
        {
            var window = content.Child(name).At(x, 1298, width, 680);
            window.Add<RectMask>();
            // Subtracting half the width centres the picture on middle: 288 gives -12 to 588, and
            // the mask cuts that down to the window from 66 to 546.
            return window.Child("Picture").At(middle - 300, 1380, 600, 600).UIRect;
        }

        HeroEnergySource AddEnergy(string name, float x)
        {
            var line = content.Child(name).At(x, 1312, 200, 60);
            line.Add<ObjectContext>();
            var hero = line.Add<HeroEnergySource>();
            line.Child("Icon").Rect(Anchor.Left, 0, 0, 56, 56).Picture("kit/icons/energy");
            var amount = line.Child("Amount").Fill(60, 0, 0, 0).Text("", TextStyles.Display(34), TextAlign.Left);
            line.Add<DisplayEnergyReading>(reading => reading.EnergyCount = amount);
            return hero;
        }

        (Label, Image) AddBoost(string name, float x)
        {
            var line = content.Child(name).At(x, 1986, 360, 110);
            // The title starts at 104, which leaves a gap of 12 beside the 92 wide icon.
            var icon = line.Child("Icon").Rect(Anchor.Left, 0, 0, 92, 92).Picture("kit/icons/boost_wing");
            return (line.Child("Title").Fill(104, 0, 0, 0).Text("", TextStyles.Display(46), TextAlign.Left), icon);
        }
    }
}

/*
 * Lays out a sample connection question over a night background, with a glowing, bobbing icon, two
 * texts and two buttons that have no click handlers here.
 */
using Vell.Game.Menu;

namespace Vell.App.Debug;

/// <summary>A question over a dark screen.</summary>
sealed class ModalPage : GalleryPage
{
    public override string Name => "Modal";

    public override void Build(TemplateNode page)
    {
        page.Child("Night").Night();
        var modal = page.Child("Modal").At(82, 590, 960, 940).Modal("No connection", 62);
        modal.CloseButton();
        // Shares its centre with the picture below to within 2 units: 312 + 250 and 436 + 126 are
        // both 562.
        modal.Child("Glow").At(312, 690, 500, 400).Picture("kit/fx/glow_violet", keepsShape: false).Color = new(1, 1, 1, .8f);
        modal.Child("Picture").At(436, 766, 252, 252).Picture("kit/icons/sync").Object.Add<Bob>();
        modal.Child("Headline").At(152, 1050, 820, 70).Text("The stars do not answer.", TextStyles.Body with { Size = 48, Fill = Color.White });
        modal.Child("Text").At(162, 1130, 800, 130).Paragraph("Check your connection, then try again. Nothing you won is lost.", TextStyles.Label with { Size = 40 });
        // The two buttons span 132 to 992 with a gap of 24, which leaves 50 on each side of the
        // modal.
        modal.Child("Later").At(132, 1320, 396, 164).Button(KitColor.Violet, "Later", size: 50);
        modal.Child("Again").At(552, 1320, 440, 164).Button(KitColor.Amber, "Try again", size: 50);
    }
}

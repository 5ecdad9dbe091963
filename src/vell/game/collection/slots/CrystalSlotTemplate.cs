using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>Template of the slot on the home tab's pedestal, where a crystal's timer runs: name and timer above the crystal, buttons below.</summary>
static class CrystalSlotTemplate
{
    /// <summary>Positions count from the corner of the screen, like those of the pedestal.</summary>
    public static FillableSlot CrystalSlot(this TemplateNode area)
    {
        // As high as the pedestal and all that surrounds it, so that both move alike on screens of another height.
        var stage = area.Child("Stage").At(0, 420, 1125, 1200);
        var tapArea = stage.Child("Tap").At(262, 560, 680, 800);
        tapArea.Add<TouchArea>();
        var button = tapArea.Add<ObservableButton>(button => button.Moves = false).Sounds(UISoundManager.MenuAudio.ButtonSoundNeutral2);
        var light = stage.Child("Light").At(190, 470, 830, 830);
        light.Picture("kit/fx/glow_amber").Color = Color.White.WithAlpha(.9f);
        var art = stage.Child("Art").At(300, 600, 600, 600);
        var emptyLook = stage.Child("Empty").At(262, 760, 680, 440);
        var emptySlotText = emptyLook.Child("Words").At(302, 780, 600, 130).Paragraph("", TextStyles.OnPicture);
        emptyLook.Child("Sign").At(502, 940, 200, 200).Picture("kit/frames/round_violet");
        var plus = emptyLook.Child("Plus").At(545, 973, 114, 114).Picture("kit/icons/plus");

        var name = area.Child("Name").At(62, 240, 1000, 110).Text("", TextStyles.ScreenTitle);
        name.UpperCase = true;
        var info = area.Child("Info").At(362, 338, 400, 100);
        var buttons = area.Child("Buttons").At(212, 1690, 700, 176);
        return area.Add<FillableSlot>(slot =>
        {
            (slot.Button, slot.SlotName, slot.EmptySlotName, slot.EmptySlotImage) = (button, name, emptySlotText, plus);
            (slot.FilledLook, slot.EmptyLook) = (light.Object, emptyLook.Object);
            (slot.SlotArtArea, slot.InfoArea, slot.FunctionArea) = (art.UIRect, info.UIRect, buttons.UIRect);
            slot.showSecondaryFunction = true;
        });
    }
}

/*
 * Builds the age gate's prefab in code, under the same path constant that AgeGateModal.Factory
 * copies from. Birthday lays out the decoration, the panel with the date picker, and the button,
 * and then connects them to the modal component.
 */
using Vell.Game.Menu;

namespace Vell.Game.Profile;

static class AgeGateTemplates
{
    [Template(AgeGateModal.Template)]
    static void Birthday(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(14, 420, 1097, 1330).Centered();
        window.Child("Glow").At(212, 90, 700, 560).Picture("kit/fx/glow_amber", keepsShape: false).Color = new(1, 1, 1, .7f);
        AddAlien("quillix", 236, 534, .62f);
        AddAlien("lumbell", 880, 522, -.58f);
        window.Child("Cake").At(442, 204, 240, 240).Picture("kit/icons/cake");
        var panel = window.Child("Panel").Fill().Modal(UIText.Menu("modal_age_gate_title"), size: 62);
        panel.Child("Text").At(112, 580, 900, 140).Paragraph(UIText.Menu("modal_age_gate_text"), TextStyles.Body with { Size = 44 });
        panel.Child("Picker").At(43.5f, 770, 1038, 640).DatePicker(node);
        panel.Child("Band").At(24, 1022, 1077, 136).PickerBand();
        // A child of this name appears a little later than the window.
        var confirm = window.Child("Follower0").At(162, 1510, 800, 180).Button(KitColor.Amber, UIText.Menu("element_purchasebutton_confirm"), size: 66);
        // AgeGateModal uses confirmButton without a null check as soon as it is initialized, so
        // the template has to assign it.
        node.Add<AgeGateModal>(modal => (modal.modalAnimator, modal.canvasGroup, modal.confirmButton) = (animator, group, confirm));

        // The aliens look over the edge of the window. A negative scale mirrors them.
        void AddAlien(string alienId, float x, float y, float scale)
        {
            var alienObject = window.Child("Guest").At(x, y, 0, 0);
            // The scale is split into direction and size: for -.58, the transform gets -1 and only
            // mirrors, while the skeleton gets .58. With 1, the other alien keeps its direction.
            alienObject.Transform.LocalScale = new(MathF.Sign(scale), 1, 1);
            alienObject.Add<SkeletonGraphic>(figure =>
                (figure.Data, figure.Scale, figure.FirstAnimation) = (node.Resources.Load<SkeletonData>("fighters/" + alienId), MathF.Abs(scale), "idle"));
        }
    }
}

using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;
using Vell.Game.Menu;

namespace GRB.Dialog;

/// <summary>A dialogue box for two speakers, each in a frame on their own side.</summary>
static class EncounterDialogBoxTemplate
{
    public const string Path = "Prefabs/Dialog/EncounterDialogBox";
    const float Frame = 360;

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        var content = DialogBoxTemplate.Screen(node);
        content.Child("Box").At(36, 1670, 1053, 430).Frame("kit/frames/dialogue").RaycastTarget = false;
        var text = content.Child("Text").At(96, 1738, 930, 300).Paragraph("", new TextStyle { Size = 50, Fill = DialogBoxTemplate.Ink }, TextAlign.Left);
        DialogBoxTemplate.Write(node, text);
        var left = content.Child("Left").At(60, 1290, Frame, Frame);
        var right = content.Child("Right").At(ScreenInfo.CanvasWidth - 60 - Frame, 1290, Frame, Frame);
        var speaker = Portrait("Speaker", left, right);
        node.Add<DialogPortraitDisplayer>(displayer => (displayer.PortraitParent, displayer.ActiveWhenPortraitPresent) = (speaker.UIRect, [speaker.Object]));
        var listener = Portrait("Listener", right, left);
        listener.Add<CanvasGroup>(group => group.Tint = Color.FromHex("#8A84B6"));
        node.Add<DialogPreviousSpeakerDisplayer>(displayer => displayer.PortraitParent = listener.UIRect);

        // Portraits and names are made for a larger place, so they are scaled down.
        TemplateNode Portrait(string name, TemplateNode defaultParent, TemplateNode onTheRight)
        {
            var portrait = defaultParent.Child(name).Rect(Anchor.Center, 0, 0, Frame * 2, Frame * 2);
            portrait.Transform.LocalScale = new(.5f);
            node.Add<DialogConditionChangeParent>(side =>
                (side.Transforms, side.DefaultParent, side.MeetsConditionParent) = ([portrait.Transform], defaultParent.Transform, onTheRight.Transform));
            return portrait;
        }
    }
}

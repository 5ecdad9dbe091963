using Kestra.Vantrel.Dialog;
using Vell.Game.Dialogue;
using Vell.Game.Menu;

namespace GRB.Dialog;

/// <summary>A dialogue box for two speakers, each in a frame on their own side.</summary>
static class EncounterDialogBoxTemplate
{
    public const string Path = "Prefabs/Dialog/EncounterDialogBox";
    const float PortraitSize = 360;

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        var content = DialogBoxTemplate.AddScreen(node);
        content.Child("Box").At(36, 1670, 1053, 430).Frame("kit/frames/dialogue").RaycastTarget = false;
        var text = content.Child("Text").At(96, 1738, 930, 300).Paragraph("", new TextStyle { Size = 50, Fill = DialogBoxTemplate.Ink }, TextAlign.Left);
        DialogBoxTemplate.AnimateText(node, text);
        var left = content.Child("Left").At(60, 1290, PortraitSize, PortraitSize);
        var right = content.Child("Right").At(ScreenInfo.CanvasWidth - 60 - PortraitSize, 1290, PortraitSize, PortraitSize);
        var speaker = AddPortrait("Speaker", left, right);
        node.Add<DialogPortraitDisplayer>(displayer => (displayer.PortraitParent, displayer.ActiveWhenPortraitPresent) = (speaker.UIRect, [speaker.Object]));
        var listener = AddPortrait("Listener", right, left);
        listener.Add<CanvasGroup>(group => group.Tint = Color.FromHex("#8A84B6"));
        node.Add<DialogPreviousSpeakerDisplayer>(displayer => displayer.PortraitParent = listener.UIRect);

        // Portraits and names are made for a larger place, so they are scaled down. The second parent is for lines whose speaker is on the right.
        TemplateNode AddPortrait(string name, TemplateNode defaultParent, TemplateNode parentIfSpeakerIsRight)
        {
            var portrait = defaultParent.Child(name).Rect(Anchor.Center, 0, 0, PortraitSize * 2, PortraitSize * 2);
            portrait.Transform.LocalScale = new(.5f);
            node.Add<DialogConditionChangeParent>(side =>
                (side.Transforms, side.DefaultParent, side.MeetsConditionParent) = ([portrait.Transform], defaultParent.Transform, parentIfSpeakerIsRight.Transform));
            return portrait;
        }
    }
}

using Kestra.Vantrel.Dialog;
using Vell.Game.Menu;
using Vell.Game.Services;

namespace Vell.Game.Dialogue;

/// <summary>
/// The dialogue box for small characters. Their picture is beside the text, on the side from which they speak. The <c>DialogCondition</c> components
/// react to lines whose speaker is on the right.
/// </summary>
static class SmallDialogBoxTemplate
{
    public const string Path = "Prefabs/Dialog/SmallDialogBox";

    /// <summary>The sounds of the characters, who hum instead of speaking. One of them is played when the dialogue advances.</summary>
    static readonly string[] hummingSounds = ["tile_relic", "tile_ability_1", "tile_ability_2"];

    [Template(Path)]
    static void Build(TemplateNode node)
    {
        var box = DialogBoxTemplate.AddScreen(node).Child("Box").At(162, 1180, 801, 250);
        box.Child("Frame").Fill().Frame("kit/frames/dialogue").RaycastTarget = false;
        var row = box.Child("Row").Fill(40, 24, 40, 24);
        row.Row(30, Alignment.MiddleLeft);
        var portrait = row.Child("Portrait").PreferredSize(170, 170);
        var text = row.Child("Text").PreferredSize(500, 170).Paragraph("", new TextStyle { Size = 58, Fill = DialogBoxTemplate.Ink }, TextAlign.Left);
        node.Add<EncounterDialogPortraitDisplayer>(displayer => (displayer.PortraitParent, displayer.ActiveWhenPortraitPresent) = (portrait.UIRect, [portrait.Object]));
        node.Add<DialogConditionChangeTextAlignment>(change => change.TextBoxes = [text]);
        node.Add<DialogConditionChangeLayout>(change => change.LayoutGroups = [row.Object.Get<LayoutGroup>()!]);
        // The box is a little closer to its speaker. The pivot moves all of it, so 0 and 1 would push half of it off the screen.
        node.Add<DialogConditionChangePivot>(change => (change.Rects, change.DefaultPivot, change.MeetsConditionPivot) = ([box.UIRect], new(.56f, .5f), new(.44f, .5f)));
        DialogBoxTemplate.AnimateText(node, text);
        var humming = node.Add<OnActionPlaySoundEffectFromList>(sound => sound._clips =
            [.. hummingSounds.Select(name => node.Resources.Load<AudioClip>("audio/effects/" + name))]);
        node.Add<OnAdvanceDialogDispatcher>(dispatcher => dispatcher.responders = [humming]);
    }
}

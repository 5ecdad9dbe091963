/*
 * Builds the hint above the doors and the state machine that pops it up and fades it out. DoorHint
 * fills the empty labels and sets the one parameter that drives the machine.
 */
using Vell.Game.Menu;

namespace Vell.Game.BattleUi;

/// <summary>
/// Coming and going each play to their end. A hint shown again while it fades first disappears and
/// then pops up anew.
/// </summary>
static class DoorHintTemplate
{
    // The keys of clips are (seconds, value).
    static readonly StateMachine machine = new StateMachine("Door hint")
        .Bool(DoorHint.IsShownParameter)
        .State("HintAway", new Clip(1).Show("Body", (0, 0)))
        .State("HintComes", new Clip(.2f).Show("Body", (0, 1)).Fade("Body", (0, 0), (.1f, 1)).Scale("Body", (0, .7f), (.2f, 1, Ease.Back)))
        .State("HintHere", new Clip(1).Show("Body", (0, 1)).Fade("Body", (0, 1)).Scale("Body", (0, 1)))
        .State("HintGoes", new Clip(.2f).Fade("Body", (0, 1), (.2f, 0)))
        .Transition("HintAway", "HintComes", duration: 0, Condition.True(DoorHint.IsShownParameter))
        .Transition("HintComes", "HintHere", duration: 0, Condition.Played())
        .Transition("HintHere", "HintGoes", duration: 0, Condition.False(DoorHint.IsShownParameter))
        .Transition("HintGoes", "HintAway", duration: 0, Condition.Played());

    public static DoorHint Build(TemplateNode node)
    {
        // Only the body is switched off, so the animator and the DoorHint on the node itself stay
        // active.
        var body = node.Child("Body", active: false).Fill();
        // The clips fade the body through this group, and touches pass through the hint.
        body.Add<CanvasGroup>().BlocksRaycasts = false;
        var texts = body.Child("Panel").Fill().LightPanel().Child("Words").Fill(28, 20, 28, 24);
        texts.Column(2, Alignment.MiddleCenter);
        var title = texts.Child("Title").Text("", TextStyles.Number);
        var description = texts.Child("Description").Paragraph("", TextStyles.Body);
        // A label of its own, because DoorHint hides it when no tile can fill the door.
        var tiles = texts.Child("Tiles").Text("", TextStyles.Body with { Size = 46 });
        var animator = node.Add<Animator>(animator => animator.Machine = machine);
        return node.Add<DoorHint>(hint => (hint.animator, hint.title, hint.description, hint.tiles) = (animator, title, description, tiles));
    }
}

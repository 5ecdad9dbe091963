/*
 * Builds the window that asks before the game ends. The amber button closes the modal and the
 * violet one leaves the game. MenuModal opens and closes the window through the animator and
 * canvas group that are handed over here.
 */
namespace Vell.Game.Menu;

static class LeaveGameTemplate
{
    [Template(LeaveGameModal.Template)]
    static void LeaveGame(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 700, 880, 720).Modal(UIText.Menu("modal_leave_title"));
        window.Child("Message").At(182, 850, 760, 200).Paragraph(UIText.Menu("modal_leave_text"), TextStyles.Body with { Size = 46, Fill = Color.White })
            .VerticalAlign = TextVerticalAlign.Middle;
        // Added before the buttons, because their calls refer to this component.
        var modal = node.Add<LeaveGameModal>(modal => (modal.modalAnimator, modal.canvasGroup) = (animator, group));
        // Followers appear one after the other, a little later than the window.
        window.Child("Follower0").At(172, 1076, 780, 164).Button(KitColor.Amber, UIText.Menu("modal_leave_stay"), "kit/icons/play", 58, 74)
            .Calls.Add(modal.CloseModal);
        window.Child("Follower1").At(172, 1256, 780, 132).Button(KitColor.Violet, UIText.Menu("modal_leave_confirm"), "kit/icons/exit", 40, 62)
            .Calls.Add(modal.Leave);
    }
}

namespace Vell.Game.Menu;

static class MessageTemplate
{
    [Template(MessageModal.Template)]
    static void Message(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 760, 880, 620).Panel();
        // Unlike other modals, this one doesn't enable the group when it opens.
        (group.Interactable, group.BlocksRaycasts) = (true, true);
        var message = window.Child("Message").At(182, 820, 760, 320).Paragraph("", TextStyles.Body with { Size = 46, Fill = Color.White });
        message.VerticalAlign = TextVerticalAlign.Middle;
        var modal = node.Add<MessageModal>(modal => (modal.panelAnimator, modal.modalMessage) = (animator, message));
        // A follower appears a little later than the window.
        window.Child("Follower0").At(262, 1170, 600, 150).Button(KitColor.Amber, "", size: 56)
            .Localized("element_purchasebutton_confirm").Calls.Add(modal.Exit);
    }
}

using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapOptionsTemplate
{
    [Template(ProgressionMapOptionsModal.Template)]
    static void Options(TemplateNode node)
    {
        var window = node.ModalScreen(out var animator, out var group).At(122, 700, 880, 760).Modal(UIText.Menu("Options"), 68);
        window.AddSwitches(856);
        // The three switches are "Follower0" to "Follower2". These children appear one after the other when the window opens.
        var account = window.Child("Follower3").At(172, 1272, 780, 140).Button(KitColor.Violet, UIText.Online("panel_cloud_account_link_button"), "kit/icons/link", 42, 74);
        var modal = node.Add<ProgressionMapOptionsModal>(modal =>
        {
            (modal.modalAnimator, modal.canvasGroup) = (animator, group);
            modal.cloudAccountButton = account.Object;
        });
        account.Calls.Add(modal.OpenAccountLink);
        window.CloseButton().Calls.Add(modal.CloseModal);
    }
}

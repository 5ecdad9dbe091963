/*
 * Builds a cover that starts invisible and lets touches through. The darkness is a sibling of the
 * group, not a child, so FadingCover can fade it towards the group's alpha while the group itself
 * switches at once.
 */
namespace Vell.Game.Menu;

static class EntireScreenTemplate
{
    [Template("Prefabs/UI/OverlayEntireScreen")]
    static void EntireScreen(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Covers);
        var group = node.Child("Group").Add<CanvasGroup>(group => (group.Alpha, group.Interactable, group.BlocksRaycasts) = (0, false, false));
        var darkness = node.Child("Night").DarkenBackground(amount: 0);
        darkness.RaycastTarget = false;
        node.Add<FadingCover>(cover => (cover.group, cover.picture) = (group, darkness));
        node.Add<OverlayEntireScreen>(overlay => overlay.canvasGroup = group);
    }
}

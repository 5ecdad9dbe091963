namespace Vell.Game.Menu;

static class EntireScreenTemplate
{
    [Template("Prefabs/UI/OverlayEntireScreen")]
    static void EntireScreen(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Covers);
        var group = node.Child("Group").Add<CanvasGroup>(group => (group.Alpha, group.Interactable, group.BlocksRaycasts) = (0, false, false));
        var night = node.Child("Night").DarkenBackground(0);
        night.RaycastTarget = false;
        node.Add<FadingCover>(cover => (cover.group, cover.picture) = (group, night));
        node.Add<OverlayEntireScreen>(overlay => overlay.canvasGroup = group);
    }
}

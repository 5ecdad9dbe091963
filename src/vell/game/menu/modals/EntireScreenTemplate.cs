namespace Vell.Game.Menu;

static class EntireScreenTemplate
{
    [Template("Prefabs/UI/OverlayEntireScreen")]
    static void EntireScreen(TemplateNode node)
    {
        node.Canvas(ScreenLayer.Covers);
        var group = node.Add<CanvasGroup>(group => (group.Alpha, group.Interactable, group.BlocksRaycasts) = (0, false, false));
        node.Child("Night").Night(1);
        node.Add<OverlayEntireScreen>(overlay => overlay.canvasGroup = group);
    }
}

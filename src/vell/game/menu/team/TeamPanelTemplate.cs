/*
 * Builds the team tab, giving NavigableTeamPanel its slots in a wide room and a small area for
 * news.
 */
namespace Vell.Game.Menu;

static class TeamPanelTemplate
{
    [Template("Prefabs/UI/TeamPanel")]
    static void Team(TemplateNode node)
    {
        var panel = node.Tab<NavigableTeamPanel>(out var body);
        panel.teamSelectorComp = body.Child("Room").StretchingArea(0, 220, ScreenInfo.CanvasWidth, 1600).Team();
        panel.newsArea = body.Child("News").At(30, 230, 270, 120).UIRect;
    }
}

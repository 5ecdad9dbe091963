/*
 * Builds the team screen and hands its parts to the panel. The shade is moved to the front of the
 * sibling order so that it lies behind the title and the team selector.
 */
using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapEquipTemplate
{
    [Template(ProgressionMapEquipPanel.Template)]
    static void Equip(TemplateNode node)
    {
        var panel = node.DepthScreen<ProgressionMapEquipPanel>(out var safe, out var body);
        var shade = safe.Child("Night");
        shade.DarkenBackground(.82f);
        shade.Transform.SetAsFirstSibling();
        panel.battleTitleText = safe.ScreenTitle(UIText.Menu("panel_progressionmap_team"), subtitle: "").Transform.Find("Subtitle")!.Object.Get<Label>()!;
        panel._teamSelectorComp = body.Child("Room").StretchingArea(0, 420, ScreenInfo.CanvasWidth, 1600).Team();
    }
}

using Vell.Game.Menu;

namespace Vell.Game.WorldMap;

static class MapEquipTemplate
{
    [Template(ProgressionMapEquipPanel.Template)]
    static void Equip(TemplateNode node)
    {
        var panel = node.DepthScreen<ProgressionMapEquipPanel>(out var safe, out var body);
        var night = safe.Child("Night");
        night.DarkenBackground(.82f);
        night.Transform.SetAsFirstSibling();
        panel.boutText = safe.ScreenTitle(UIText.Menu("panel_progressionmap_team"), "").Transform.Find("Subtitle")!.Object.Get<Label>()!;
        panel._teamSelectorComp = body.Child("Room").StretchingArea(0, 420, ScreenInfo.CanvasWidth, 1600).Team();
    }
}

/*
 * Builds the list separately from the two screens that show it. Each screen passes its body to an
 * installer as ShopPanelParent, and the installer has ShopPanelFactory create the list in there.
 */
using Vell.Game.Menu;

namespace Vell.Game.Shop;

/// <summary>Templates of the shop's list, and of the two screens that show it.</summary>
static class ShopPanelTemplates
{
    public const string Flow = "Prefabs/UI/ShopPanelFlow", Dive = "Prefabs/UI/ShopPanelDive";

    [Template(Flow)]
    static void List(TemplateNode node)
    {
        var list = node.Fill().ScrollBody(36, above: 16, below: 60);
        node.Object.Get<ScrollView>()!.ExtendViewToBottom();
        node.Add<ShopPanelFlow>(flow => (flow.CategoryContentParent, flow.ShopScrollView, flow.ButtonsAppear) =
            (list.UIRect, node.Object.Get<ScrollView>()!, node.Resources.Load<AudioClip>("audio/effects/shop_appear")));
    }

    [Template("Prefabs/UI/ShopPanel")]
    static void Tab(TemplateNode node)
    {
        node.Add<ObjectContext>();
        var panel = node.Tab<NavigableShopPanel>(out var body, staysInSight: true);
        // The installer also needs the panel, because its Create method hands it to the list as
        // the screen that the list is on.
        node.Add<ShopPanelInstaller>(installer => (installer.panel, installer.ShopPanelParent) = (panel, body.UIRect));
    }

    [Template(Dive)]
    static void Front(TemplateNode node)
    {
        node.DepthScreen<ShopPanelDive>(out var safe, out var body, staysInSight: true);
        safe.ScreenTitle(UIText.Menu("shop"));
        // Only the parent is set here, since the installer looks up the ShopPanelDive among its
        // children itself.
        node.Add<ShopPanelDiveInstaller>(installer => installer.ShopPanelParent = body.UIRect);
    }
}

/*
 * Tells the container how to create the list, the window and its rows from two templates.
 */
namespace Vell.Game.Shop;

/// <summary>Binds the shop's list and its purchase window.</summary>
public sealed class ShopInstaller(SceneObject shopTemplate, SceneObject purchaseModalTemplate) : Installer
{
    public override void InstallBindings()
    {
        Container.BindFactory<ShopPanelFactory>().ToContextOfTemplate(shopTemplate);
        Container.BindPool<ShopPurchaseModal.Pool>().ToComponentOfTemplate(purchaseModalTemplate).Size(1);
        // Rows are modelled on the one inside the window's template, which must therefore contain
        // one.
        Container.BindPool<ShopModalListItem.Pool>().ToPartOfTemplate(purchaseModalTemplate);
    }
}

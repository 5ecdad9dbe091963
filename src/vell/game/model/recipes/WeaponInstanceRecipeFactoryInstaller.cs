/*
 * Registers both factories of equipment recipes with the container, from which other classes can
 * obtain them.
 */
namespace Vell.Game.Model;

public sealed class WeaponInstanceRecipeFactoryInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<EquipmentInstanceRecipe.FactoryFromBase>().Single();
        Container.Bind<EquipmentInstanceRecipe.FactoryFromInventoryWeapon>().Single();
    }
}

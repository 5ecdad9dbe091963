/*
 * Registers both factories of alien recipes with the container, from which other classes can
 * obtain them.
 */
namespace Vell.Game.Model;

public sealed class AlienInstanceRecipeFactoryInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<AlienInstanceRecipe.FactoryFromBase>().Single();
        Container.Bind<AlienInstanceRecipe.FactoryFromInventoryAlien>().Single();
    }
}

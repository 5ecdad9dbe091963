/*
 * Registers both factories of hero recipes with the container, from which other classes can obtain
 * them.
 */
namespace Vell.Game.Model;

public sealed class CharacterInstanceRecipeFactoryInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CharacterInstanceRecipe.FactoryFromBase>().Single();
        Container.Bind<CharacterInstanceRecipe.FactoryFromInventoryCharacter>().Single();
    }
}

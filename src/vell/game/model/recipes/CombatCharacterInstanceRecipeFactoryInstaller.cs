/*
 * Registers the three factories of heroes for combat. Their constructors take the factories of
 * CharacterInstanceRecipe, so those must be bound as well.
 */
namespace Vell.Game.Model;

public sealed class CombatCharacterInstanceRecipeFactoryInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<CombatCharacterInstanceRecipe.FactoryFromCombatTemplate>().Single();
        Container.Bind<CombatCharacterInstanceRecipe.FactoryFromInventoryCharacter>().Single();
        Container.Bind<CombatCharacterInstanceRecipe.FactoryFromPlayerGuestCharacter>().Single();
    }
}

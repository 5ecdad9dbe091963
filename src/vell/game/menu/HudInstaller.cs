using Vell.Game.Profile;

namespace Vell.Game.Menu;

/// <summary>Binds what lies in front of the menu and the star map: the currency display, particle effects, the overlay that blocks input, and the modal that asks for the player's birthday.</summary>
public sealed class HudInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<GameHud>().ToComponentOfTemplate(GameHud.Template).Single().Eager();
        Container.Bind<ParticleEffectsPanel>().ToComponentOfTemplate("Prefabs/UI/ParticleEffectsPanel").Single().Eager();
        Container.Bind<IInputBlockingOverlay>().To<InputBlockingOverlay>().ToComponentOfTemplate("Prefabs/UI/InputBlockingOverlay").Single();
        Container.Bind<AgeGateModal.Factory>().Single();
    }
}

namespace Vell.Game.Menu;

/// <summary>Binds an overlay with which a screen can block touches. With an identifier, there can be several in one context.</summary>
public sealed class InputBlockerInstaller : InstallerComponent
{
    [Authored] public string identifier = "";
    [Authored] public int layerSortOrder;
    [Authored] public SceneObject templateInputBlocker = null!;

    public override void InstallBindings()
    {
        var layer = new SortingLayerOverride(layerSortOrder);
        // A container of its own keeps the layer away from other overlays.
        Container.Bind<IInputBlockingOverlay>().Id(identifier.Length > 0 ? identifier : null).ToSubContainer(subContainer =>
        {
            subContainer.Bind<IInputBlockingOverlay>().Id(identifier.Length > 0 ? identifier : null).To<InputBlockingOverlay>()
                .ToComponentOfTemplate(templateInputBlocker).Single();
            subContainer.Bind<SortingLayerOverride>().ToInstance(layer);
        });
    }
}

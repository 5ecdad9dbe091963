namespace Vell.Game.Menu;

/// <summary>A screen's own lock for touches. With a name, several can be in one context.</summary>
public sealed class InputBlockerInstaller : InstallerComponent
{
    [Authored] public string identifier = "";
    [Authored] public int layerSortOrder;
    [Authored] public SceneObject templateInputBlocker = null!;

    public override void InstallBindings()
    {
        var layer = new SortingLayerOverride(layerSortOrder);
        Container.Bind<IInputBlockingOverlay>().Id(identifier.Length > 0 ? identifier : null).ToSubContainer(own =>
        {
            own.Bind<IInputBlockingOverlay>().Id(identifier.Length > 0 ? identifier : null).To<InputBlockingOverlay>()
                .ToComponentOfTemplate(templateInputBlocker).Single();
            own.Bind<SortingLayerOverride>().ToInstance(layer);
        });
    }
}

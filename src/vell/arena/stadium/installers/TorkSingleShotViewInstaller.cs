using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>Binds the parts of a camera shot that plays once, the names by which it can be requested, and which controls it hides.</summary>
public sealed class TorkSingleShotViewInstaller : TorkViewInstaller
{
    [Authored] public List<string> Identifiers = [];
    [Authored] public bool HideHUD = true;
    [Authored] public HUDHideMode HideMode = HUDHideMode.HidingGrid;

    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.Bind<TorkSingleShotViewInstaller>().ToInstance(this);
        BindIfFound<IBoutViewInitializer>();
        BindIfFound<TorkSingleShotView>();
    }
}

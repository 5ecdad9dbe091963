using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Speeds up the transitions between the menu's screens while it is enabled.</summary>
public sealed class AnimationSpeedNavControllerConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public float SpeedMultiplier = 1;

    [Inject] readonly PanelNavigationController navController = null!;

    protected override Lens Request() => navController.RequestLens(Priority, SpeedMultiplier);
}

using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Speeds up all reward screens while it is enabled.</summary>
public sealed class AnimationSpeedSequencePanelConfig : LensConfig
{
    [Authored] public int Priority;
    [Authored] public float SpeedMultiplier = 1;

    [Inject] readonly InterfaceAnimationSpeedController speedController = null!;

    protected override Lens Request() => speedController.RequestLens(Priority, SpeedMultiplier);
}

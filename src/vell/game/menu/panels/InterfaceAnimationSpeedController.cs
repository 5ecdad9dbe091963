using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Provides the speed of reward screens and their animations. A player in a hurry speeds them all up together.</summary>
public sealed class InterfaceAnimationSpeedController : VantrelInitializableBehaviour
{
    readonly LensManager<AnimationSpeedLens> sequencePanelManager = new();

    /// <summary>Raised when a lens is added or finished. <see cref="GetSequencePanelSpeed"/> returns the current speed.</summary>
    public event Action? onSeqencePanelSpeedChange;

    public AnimationSpeedLens RequestLens(int priority, float speedMultiplier)
    {
        var lens = sequencePanelManager.CreateLens();
        (lens.Priority, lens.SpeedMultiplier) = (priority, speedMultiplier);
        lens.Always(() => onSeqencePanelSpeedChange?.Invoke());
        onSeqencePanelSpeedChange?.Invoke();
        return lens;
    }

    public float GetSequencePanelSpeed() => sequencePanelManager.Winner(static lens => lens.Priority)?.SpeedMultiplier ?? 1;
}

using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>How fast reward screens and what moves with them run. A player in a hurry speeds them all up together.</summary>
public sealed class InterfaceAnimationSpeedController : VantrelInitializableBehaviour
{
    readonly LensManager<AnimationSpeedLens> sequencePanelManager = new();

    /// <summary>A wish came or went; <see cref="GetSequencePanelSpeed"/> has the answer.</summary>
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

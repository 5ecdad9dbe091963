using Kestra.Vantrel.Util.Lenses;
using Vell.Arena;

namespace Vell.Game.BattleUi;

/// <summary>Keeps a battlefield ready, and shows it while no other has a higher priority. The battlefield is destroyed with the lens.</summary>
public sealed class HandledEnvironmentLens : Lens
{
    public TorkStadium TorkStadium { get; private set; } = null!;
    public float Priority { get; private set; }

    public void LoadLens(TorkStadium stadium, float priority) => (TorkStadium, Priority) = (stadium, priority);

    protected override void Dispose(bool disposing)
    {
        if (disposing && !IsFinished) TorkStadium.Object.Destroy();
        base.Dispose(disposing);
    }
}

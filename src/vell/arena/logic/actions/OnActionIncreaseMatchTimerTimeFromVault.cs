using Vell.Game.Board;

namespace Vell.Arena;

/// <summary>Gives the team more time: the more points the vault holds, the larger the fraction of a whole turn.</summary>
public sealed class OnActionIncreaseMatchTimerTimeFromVault : Component, IActionResponder
{
    [Inject] readonly IMatchTimer timer = null!;

    [Authored] public CVXPointVault pointVault = null!;
    [Authored] public float baseValue;
    [Authored] public float pointValueScale = 1;

    public void DispatchEvent(IVantrelWrapper? extras) =>
        timer.AddTimeNormalized(baseValue + (float)pointVault.PointVault.TotalCount.Current * pointValueScale);
}

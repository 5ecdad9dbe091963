/*
 * Computes one whole number, then brings each target's stamina charges up or down one at a time
 * through its turn counter. The number comes from the vault only in VAULT mode with a live vault;
 * otherwise numberOfRepetitionsOrValue applies.
 */
namespace Vell.Arena;

/// <summary>Adds, removes or sets whole charges of stamina.</summary>
public sealed class ResponderChangeStaminaCounter : Component, IActionResponder
{
    public enum ChangeMode
    {
        INCREASE,
        DECREASE,
        SET,
    }

    public enum RepetitionMode
    {
        INT,
        VAULT,
    }

    const float Half = .5f;

    [Authored] public TargetSelector toEffect = null!;
    [Authored] public ChangeMode changeMode;
    [Authored] public RepetitionMode repetitionMode;
    [Authored] public int numberOfRepetitionsOrValue = 1;
    [Authored] public CVXPointVault? pointVault;

    public void DispatchEvent(IVantrelWrapper? extras)
    {
        int number = repetitionMode == RepetitionMode.VAULT && pointVault.IsAlive()
            ? RoundExactHalvesUp((float)pointVault.PointVault.TotalCount.Current)
            : numberOfRepetitionsOrValue;
        foreach (var tork in toEffect.CurrentValidTorkTargets.Current)
        {
            // A negative number counts as 0 for INCREASE and DECREASE. SET takes the difference
            // for each target: from 3 charges to 5 gives +2, so only the first loop below runs.
            int change = changeMode switch
            {
                ChangeMode.INCREASE => Math.Max(0, number),
                ChangeMode.DECREASE => -Math.Max(0, number),
                _ => number - tork.StaminaCount,
            };
            for (; change > 0; change--) tork.IncreaseTurnCounter();
            for (; change < 0; change++) tork.DecreaseTurnCounter();
        }
    }

    /// <summary>Rounds exact halves up and everything else down.</summary>
    static int RoundExactHalvesUp(float points) => (int)(points % Half == 0 ? MathF.Ceiling(points) : MathF.Floor(points));
}

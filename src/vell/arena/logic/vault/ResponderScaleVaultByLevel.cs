namespace Vell.Arena;

/// <summary>Multiplies the points of a vault by a factor that depends on the level of the first target.</summary>
public sealed class ResponderScaleVaultByLevel : VaultScaler
{
    public enum RoundingMode
    {
        NONE,
        FLOOR,
        ROUND,
    }

    [Inject] readonly GameConstantsScriptable gameConstants = null!;

    [Authored] public TargetSelector ScaleAgainstTork = null!;

    /// <summary>The factor at level 1, and if there is no target.</summary>
    [Authored] public float minimum = 1;

    /// <summary>The factor at the highest level that any alien can reach.</summary>
    [Authored] public float maximum = 2;
    [Authored] public RoundingMode roundingMode;

    protected override decimal? GetFactor(IVantrelWrapper? extras)
    {
        int levels = gameConstants.GetMaxAlienLevel(gameConstants.MaxTorkStarTier) - 1;
        float progress = levels > 0 && ScaleAgainstTork.CurrentValidTorkTargets.Current is [var tork, ..]
            ? Math.Clamp((tork.Progress.Level.Current - 1) / (float)levels, 0, 1)
            : 0;
        float factor = minimum + (maximum - minimum) * progress;
        return (decimal)(roundingMode switch
        {
            RoundingMode.FLOOR => MathF.Floor(factor),
            RoundingMode.ROUND => MathF.Round(factor),
            _ => factor,
        });
    }
}

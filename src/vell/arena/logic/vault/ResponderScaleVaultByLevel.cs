namespace Vell.Arena;

/// <summary>The higher the level of the first target, the more.</summary>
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

    /// <summary>At level 1, and when there is no target.</summary>
    [Authored] public float minimum = 1;

    /// <summary>At the highest level of all.</summary>
    [Authored] public float maximum = 2;
    [Authored] public RoundingMode roundingMode;

    protected override decimal? GetFactor(IVantrelWrapper? provider)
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

using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>A request to turn a battlefield's camera frame.</summary>
public sealed class EnvironmentCameraPivotLens : Lens
{
    /// <summary>In degrees.</summary>
    public float Pivot { get; internal set; }
    public float Priority { get; internal set; }
}

/// <summary>A request to zoom a battlefield's camera frame.</summary>
public sealed class EnvironmentCameraZoomLens : Lens
{
    readonly DiscernibleStruct<float> _discernibleZoomAmountNormalized = new();

    public float Priority { get; internal set; }
    public IDiscernibleValue<float> DiscernibleZoomAmountNormalized => _discernibleZoomAmountNormalized;

    /// <summary>Between -1 (fully zoomed out) and 1 (fully zoomed in).</summary>
    public float ZoomAmountNormalized
    {
        get => _discernibleZoomAmountNormalized.Current;
        set => _discernibleZoomAmountNormalized.UpdateValue(value);
    }
}

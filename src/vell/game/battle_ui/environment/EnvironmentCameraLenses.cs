using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

public sealed class EnvironmentCameraPivotLens : Lens
{
    /// <summary>In degrees.</summary>
    public float Pivot { get; internal set; }
    public float Priority { get; internal set; }
}

public sealed class EnvironmentCameraZoomLens : Lens
{
    readonly DiscernibleStruct<float> _discernibleZoomAmountNormalized = new();

    public float Priority { get; internal set; }
    public IDiscernibleValue<float> DiscernibleZoomAmountNormalized => _discernibleZoomAmountNormalized;

    public float ZoomAmountNormalized
    {
        get => _discernibleZoomAmountNormalized.Current;
        set => _discernibleZoomAmountNormalized.UpdateValue(value);
    }
}

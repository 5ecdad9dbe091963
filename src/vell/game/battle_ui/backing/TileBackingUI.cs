using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>
/// The background of the board. It knows which part of the screen is left for the fight, and slides away while a lens asks for more room.
/// </summary>
public sealed class TileBackingUI : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/TileBacking";
    const float GridHidden = .575f, Arrived = .005f;

    /// <summary>Keeps controls out of the way while it is held.</summary>
    public sealed class HideHUDLens : Lens
    {
        public HUDHideMode HidingState { get; internal set; }
    }

    /// <summary>Animator parameters for the upper and the lower controls: 0 is in place, 1 is off the screen.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();
    [Authored] public Canvas Canvas = null!;
    [Authored] public UIRect tileArea = null!;

    /// <summary>The approximate duration in seconds.</summary>
    [Authored] public float TransitionSmoothTime = .2f;

    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    readonly LensManager<HideHUDLens> hideHUDManager = new();
    readonly DiscernibleNullableStruct<HUDHideMode> hideState = new();
    readonly DiscernibleStruct<float> hideTop = new(), hideBottom = new();
    float hideTopVelocity, hideBottomVelocity;
    UIRect thisRect = null!;

    /// <summary>Has no value while nothing is hidden.</summary>
    public IDiscernible<HUDHideMode> HideState => hideState;
    public IDiscernibleValue<float> HideTop => hideTop;
    public IDiscernibleValue<float> HideBottom => hideBottom;

    /// <summary>The part of the screen that shows the fight, in fractions of the screen from its lower left corner.</summary>
    public Rect NormalizedBattleArea
    {
        get
        {
            Initialize();
            var fullArea = thisRect.Rect;
            if (fullArea.Width <= 0 || fullArea.Height <= 0) return new(0, 0, 1, 1);
            float top = thisRect.ToLocal(tileArea.ToWorld(new(tileArea.Rect.Max, 0))).Y, bottom = Math.Clamp(top, fullArea.Y, fullArea.Top);
            return new(0, (bottom - fullArea.Y) / fullArea.Height, 1, (fullArea.Top - bottom) / fullArea.Height);
        }
    }

    public Lens RequestHideHUD(HUDHideMode mode)
    {
        var lens = hideHUDManager.CreateLens();
        lens.HidingState = mode;
        lens.Always(Combine);
        Combine();
        return lens;
    }

    protected override void Initialized()
    {
        thisRect = Object.GetOrCreateRect();
        Canvas.Camera = cameraProvider.TileCamera;
    }

    protected override void InitializedThenEnabled() => Combine();

    protected override void Frame()
    {
        var (top, bottom) = (hideState.TryGetCurrentValue(out var mode) ? mode : null as HUDHideMode?) switch
        {
            HUDHideMode.HidingAll => (1f, 1f),
            HUDHideMode.HidingGrid => (0, GridHidden),
            _ => (0, 0),
        };
        Slide(hideTop, top, ref hideTopVelocity);
        Slide(hideBottom, bottom, ref hideBottomVelocity);
        BottomHUDOut.ApplyFloat(hideBottom.Current);
        TopHUDOut.ApplyFloat(hideTop.Current);
    }

    void Slide(DiscernibleStruct<float> value, float target, ref float velocity)
    {
        if (value.Current == target) return;
        float next = SpringDamping.SmoothFloat(value.Current, target, ref velocity, TransitionSmoothTime, 0, World.Time.Delta);
        value.UpdateValue(MathF.Abs(next - target) < Arrived ? target : next);
    }

    void Combine()
    {
        HUDHideMode? mode = null;
        foreach (var lens in hideHUDManager.TypedLenses)
            if (mode != HUDHideMode.HidingAll) mode = lens.HidingState;
        hideState.UpdateValue(mode);
    }
}

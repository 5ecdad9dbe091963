using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.BattleUi;

/// <summary>
/// The background of the board. It knows which part of the screen is left for the battlefield, and how far the battle's controls slide away while
/// lenses hide them. The controls follow <see cref="HideState"/> or <see cref="HideTop"/> and <see cref="HideBottom"/>.
/// </summary>
public sealed class TileBackingUI : VantrelInitializableBehaviour
{
    internal const string Template = "Prefabs/UI/TileBacking";

    /// <summary>How far the lower controls slide out with <see cref="HUDHideMode.HidingGrid"/>, where 1 is completely off the screen.</summary>
    const float BoardHiddenAmount = .575f;

    /// <summary>A value that is as close as this to its target jumps there.</summary>
    const float MaxTargetDistance = .005f;

    /// <summary>Keeps controls off the screen until it finishes.</summary>
    public sealed class HideHUDLens : Lens
    {
        public HUDHideMode HidingState { get; internal set; }
    }

    /// <summary>Optional animator parameters that are set to <see cref="HideTop"/> and <see cref="HideBottom"/>.</summary>
    [Authored] public AnimParameterSelector TopHUDOut = new(), BottomHUDOut = new();
    [Authored] public Canvas Canvas = null!;

    /// <summary>The console with the board. The battlefield ends at its upper edge.</summary>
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

    /// <summary>How far the upper or the lower controls have slid out: 0 is in place, 1 is off the screen.</summary>
    public IDiscernibleValue<float> HideTop => hideTop;
    public IDiscernibleValue<float> HideBottom => hideBottom;

    /// <summary>The part of the screen that shows the battlefield, in fractions of the screen from its lower left corner.</summary>
    public Rect NormalizedBattleArea
    {
        get
        {
            Initialize();
            var fullArea = thisRect.Rect;
            if (fullArea.Width <= 0 || fullArea.Height <= 0) return new(0, 0, 1, 1);
            float boardTop = thisRect.ToLocal(tileArea.ToWorld(new(tileArea.Rect.Max, 0))).Y;
            float battlefieldBottom = Math.Clamp(boardTop, fullArea.Y, fullArea.Top);
            return new(0, (battlefieldBottom - fullArea.Y) / fullArea.Height, 1, (fullArea.Top - battlefieldBottom) / fullArea.Height);
        }
    }

    public Lens RequestHideHUD(HUDHideMode mode)
    {
        var lens = hideHUDManager.CreateLens();
        lens.HidingState = mode;
        lens.Always(UpdateHideState);
        UpdateHideState();
        return lens;
    }

    protected override void Initialized()
    {
        thisRect = Object.GetOrCreateRect();
        Canvas.Camera = cameraProvider.TileCamera;
    }

    protected override void InitializedThenEnabled() => UpdateHideState();

    protected override void Frame()
    {
        var (top, bottom) = (hideState.TryGetCurrentValue(out var mode) ? mode : null as HUDHideMode?) switch
        {
            HUDHideMode.HidingAll => (1f, 1f),
            HUDHideMode.HidingGrid => (0, BoardHiddenAmount),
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
        float next = SpringDamping.SmoothFloat(value.Current, target, ref velocity, TransitionSmoothTime, SpringDamping.NoSpeedLimit, World.Time.Delta);
        value.UpdateValue(MathF.Abs(next - target) < MaxTargetDistance ? target : next);
    }

    void UpdateHideState()
    {
        HUDHideMode? mode = null;
        foreach (var lens in hideHUDManager.TypedLenses)
            if (mode != HUDHideMode.HidingAll) mode = lens.HidingState;
        hideState.UpdateValue(mode);
    }
}

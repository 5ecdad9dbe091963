using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>
/// Moves a frame over some content as fingers want it: one pans, two also zoom. Let go, the frame glides on; beyond the content it
/// stretches and springs back. It knows nothing of what it shows: others follow <see cref="FramePosition"/> and <see cref="Magnification"/>.
/// </summary>
public sealed partial class ScrollAgent : VantrelInitializableBehaviour,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerDownHandler, IPointerUpHandler
{
    [InjectOptional] readonly IScrollAgentConfigurationService? configService;
    [InjectOptional] readonly List<IScrollAgentInputHandler> passThrus = [];

    readonly DiscernibleStruct<float> totalMagnification = new();
    readonly DiscernibleStruct<Vector2> totalFramePosition = new();
    readonly DiscernibleStruct<bool> isDragging = new();
    readonly DiscernibleStruct<bool> isPinching = new();

    /// <summary>Where the frame is without the fingers that are on the screen; both may lie beyond the limits.</summary>
    float baseMagnification = 1;
    Vector2 baseFramePosition;

    /// <summary>A finger has let go; with the place where the frame will come to rest.</summary>
    public event Action<Vector2>? OnPlayerReleasedDrag;
    public event Action<ScrollAgentClickResult>? OnClick;

    [Inject] public IScrollAgentCoordinateService CoordinateService { get; private set; } = null!;
    [InjectOptional] public IPaginationService? PaginationService { get; set; }

    public ScrollAgentInputParadigm InputParadigm => configService?.InputParadigm ?? ScrollAgentInputParadigm.TouchScreen;
    public IDiscernibleValue<float> Magnification => InitializeAndReturn(totalMagnification);
    public IDiscernibleValue<Vector2> FramePosition => InitializeAndReturn(totalFramePosition);
    public IDiscernibleValue<bool> IsDragging => InitializeAndReturn(isDragging);
    public IDiscernibleValue<bool> IsPinching => InitializeAndReturn(isPinching);

    ScrollLimits Limits => new(CoordinateService, PaginationService, configService);

    /// <summary>As the player sees it.</summary>
    float BaseMagnification => Limits.ClampMagnification(baseMagnification);

    /// <summary>Makes agents on areas of their own, which a camera shows.</summary>
    public sealed class Factory(Camera camera, Instantiator instantiator)
    {
        public ScrollAgent Create(Transform t, IEnumerable<IScrollAgentInputHandler>? passThrus = null)
        {
            var area = instantiator.CreateObject("ScrollAgent", t);
            area.GetOrCreateRect();
            area.Add<Canvas>(canvas => canvas.Camera = camera);
            area.Add<TouchArea>();
            var agent = instantiator.AddComponent<ScrollAgent>(area);
            agent.passThrus.AddRange(passThrus ?? []);
            return agent;
        }
    }

    /// <summary>Only fingers stretch the content: what code asks for ends at its limits.</summary>
    public void FocusOn(Vector2 framePos)
    {
        Initialize();
        UpdateLensPosition(framePos, totalMagnification.Current);
    }

    public void AdjustMagnification(float magnification) => AdjustMagnification(magnification, FramePosition.Current);

    /// <summary>Zooms while a point of the content stays where it is on the screen.</summary>
    public void AdjustMagnification(float magnification, Vector2 frameFocalPos)
    {
        Initialize();
        float next = Limits.ClampMagnification(magnification, forceHardClamp: true);
        var (before, position) = ComputeTotalPositionAndMagnification();
        UpdateLensPosition((position - frameFocalPos) * before / next + frameFocalPos, next);
    }

    protected override void Initialized()
    {
        base.Initialized();
        baseFramePosition = Limits.Center;
        UpdatePublicValues();
    }

    protected override void Deactivated()
    {
        CancelCurrentTouches();
        StopMovement();
    }

    /// <summary>What is asked for by code never leaves the content.</summary>
    void UpdateLensPosition(Vector2 newFramePosition, float newMagnification)
    {
        AbsorbTouchOffsets();
        StopMovement();
        baseMagnification = Limits.ClampMagnification(newMagnification, forceHardClamp: true);
        baseFramePosition = Limits.ClampPosition(baseMagnification, newFramePosition, forceHardClamp: true);
        UpdatePublicValues();
    }

    /// <summary>Publishes what the player sees.</summary>
    void UpdatePublicValues()
    {
        var (magnification, position) = ComputeTotalPositionAndMagnification();
        totalMagnification.UpdateValue(magnification);
        totalFramePosition.UpdateValue(position);
        isDragging.UpdateValue(currentTouches.Count > 0);
        isPinching.UpdateValue(currentTouches.Count > 1);
    }

    (float Magnification, Vector2 Position) ComputeTotalPositionAndMagnification()
    {
        var (magnification, position) = ComputeUnclamped();
        float shown = Limits.ClampMagnification(magnification);
        return (shown, Limits.ClampPosition(shown, position));
    }

    /// <summary>The content under the fingers, or under the middle between them, stays there.</summary>
    (float Magnification, Vector2 Position) ComputeUnclamped()
    {
        if (currentTouches.Count == 0) return (baseMagnification, baseFramePosition);
        float magnification = baseMagnification * (currentTouches.Count > 1 ? GetPinchScale() : 1);
        if (float.IsInfinity(magnification)) magnification = CoordinateService.MaxMagnification;
        var offset = GetMidpoint(static touch => touch.TranslatePosition.InitialPosition) / BaseMagnification
            - GetMidpoint(static touch => touch.TranslatePosition.Position) / Limits.ClampMagnification(magnification);
        return (magnification, baseFramePosition + offset);
    }

    /// <summary>How much farther two fingers are apart than they were.</summary>
    float GetPinchScale()
    {
        var (a, b) = (currentTouches[0].MagnifyPosition, currentTouches[1].MagnifyPosition);
        float before = Vector2.Distance(ToFrame(a.InitialPosition), ToFrame(b.InitialPosition));
        float now = Vector2.Distance(ToFrame(a.Position), ToFrame(b.Position));
        return before == 0 && now == 0 ? 1 : now / before;
    }

    Vector2 GetMidpoint(Func<ContactInfo, Vector2> placeOf)
    {
        var first = ToFrame(placeOf(currentTouches[0]));
        return currentTouches.Count > 1 ? (first + ToFrame(placeOf(currentTouches[1]))) / 2 : first;
    }

    Vector2 ToFrame(Vector2 screenPos) => CoordinateService.ScreenToFrameOffset(screenPos);

    T InitializeAndReturn<T>(T observable)
    {
        Initialize();
        return observable;
    }
}

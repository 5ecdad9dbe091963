using Kestra.Vantrel;
using Kestra.Vantrel.Util;

namespace Vell.Framework.Presentation;

/// <summary>
/// Lets the player move a frame (the visible area) over some content: one finger pans, two also zoom. After its release, the frame glides on.
/// Beyond the content's edges, it stretches and springs back. The agent doesn't know the content: other components follow
/// <see cref="FramePosition"/> and <see cref="Magnification"/>.
/// </summary>
public sealed partial class ScrollAgent : VantrelInitializableBehaviour,
    IPotentialDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerDownHandler, IPointerUpHandler
{
    [InjectOptional] readonly IScrollAgentConfigurationService? configService;

    /// <summary>The handlers to which the agent passes on its input events.</summary>
    [InjectOptional] readonly List<IScrollAgentInputHandler> passThrus = [];

    readonly DiscernibleStruct<float> totalMagnification = new();
    readonly DiscernibleStruct<Vector2> totalFramePosition = new();
    readonly DiscernibleStruct<bool> isDragging = new();
    readonly DiscernibleStruct<bool> isPinching = new();

    /// <summary>The state without the movement of the current touches. Both values may be beyond the limits.</summary>
    float baseMagnification = 1;
    Vector2 baseFramePosition;

    /// <summary>
    /// Raised when the last dragging touch is released, or a tap that has stopped the gliding frame. Passes the position at which the frame will
    /// come to rest.
    /// </summary>
    public event Action<Vector2>? OnPlayerReleasedDrag;

    /// <summary>Raised when a touch begins, and again if it ends as a click.</summary>
    public event Action<ScrollAgentClickResult>? OnClick;

    [Inject] public IScrollAgentCoordinateService CoordinateService { get; private set; } = null!;
    [InjectOptional] public IPaginationService? PaginationService { get; set; }

    public ScrollAgentInputParadigm InputParadigm => configService?.InputParadigm ?? ScrollAgentInputParadigm.TouchScreen;
    public IDiscernibleValue<float> Magnification => InitializeAndReturn(totalMagnification);
    public IDiscernibleValue<Vector2> FramePosition => InitializeAndReturn(totalFramePosition);
    public IDiscernibleValue<bool> IsDragging => InitializeAndReturn(isDragging);
    public IDiscernibleValue<bool> IsPinching => InitializeAndReturn(isPinching);

    ScrollLimits Limits => new(CoordinateService, PaginationService, configService);

    /// <summary>The base magnification as the player sees it, within the limits.</summary>
    float BaseMagnification => Limits.ClampMagnification(baseMagnification);

    /// <summary>Creates agents that have their own touch area, seen by a camera.</summary>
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

    /// <summary>Moves the frame to a position within the limits. Only touches can stretch the content beyond them.</summary>
    public void FocusOn(Vector2 framePos)
    {
        Initialize();
        UpdateLensPosition(framePos, totalMagnification.Current);
    }

    public void AdjustMagnification(float magnification) => AdjustMagnification(magnification, FramePosition.Current);

    /// <summary>Zooms around a point of the content, which keeps its position on the screen.</summary>
    public void AdjustMagnification(float magnification, Vector2 frameFocalPos)
    {
        Initialize();
        float newMagnification = Limits.ClampMagnification(magnification, forceHardClamp: true);
        var (oldMagnification, position) = ComputeTotalPositionAndMagnification();
        UpdateLensPosition((position - frameFocalPos) * oldMagnification / newMagnification + frameFocalPos, newMagnification);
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

    /// <summary>Moves the frame on behalf of other code, always within the limits of the content.</summary>
    void UpdateLensPosition(Vector2 newFramePosition, float newMagnification)
    {
        AbsorbTouchOffsets();
        StopMovement();
        baseMagnification = Limits.ClampMagnification(newMagnification, forceHardClamp: true);
        baseFramePosition = Limits.ClampPosition(baseMagnification, newFramePosition, forceHardClamp: true);
        UpdatePublicValues();
    }

    /// <summary>Updates the public values to what the player sees.</summary>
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
        float clampedMagnification = Limits.ClampMagnification(magnification);
        return (clampedMagnification, Limits.ClampPosition(clampedMagnification, position));
    }

    /// <summary>Calculates the state in which the content stays under the finger, or under the midpoint between two fingers.</summary>
    (float Magnification, Vector2 Position) ComputeUnclamped()
    {
        if (currentTouches.Count == 0) return (baseMagnification, baseFramePosition);
        float magnification = baseMagnification * (currentTouches.Count > 1 ? GetPinchScale() : 1);
        if (float.IsInfinity(magnification)) magnification = CoordinateService.MaxMagnification;
        var offset = GetMidpoint(static touch => touch.TranslatePosition.InitialPosition) / BaseMagnification
            - GetMidpoint(static touch => touch.TranslatePosition.Position) / Limits.ClampMagnification(magnification);
        return (magnification, baseFramePosition + offset);
    }

    /// <summary>Returns the factor by which the distance between two fingers has changed.</summary>
    float GetPinchScale()
    {
        var (a, b) = (currentTouches[0].MagnifyPosition, currentTouches[1].MagnifyPosition);
        float oldDistance = Vector2.Distance(ToFrame(a.InitialPosition), ToFrame(b.InitialPosition));
        float newDistance = Vector2.Distance(ToFrame(a.Position), ToFrame(b.Position));
        return oldDistance == 0 && newDistance == 0 ? 1 : newDistance / oldDistance;
    }

    Vector2 GetMidpoint(Func<ContactInfo, Vector2> getPosition)
    {
        var first = ToFrame(getPosition(currentTouches[0]));
        return currentTouches.Count > 1 ? (first + ToFrame(getPosition(currentTouches[1]))) / 2 : first;
    }

    Vector2 ToFrame(Vector2 screenPos) => CoordinateService.ScreenToFrameOffset(screenPos);

    T InitializeAndReturn<T>(T observable)
    {
        Initialize();
        return observable;
    }
}

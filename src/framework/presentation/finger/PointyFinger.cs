using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Presentation;

namespace Kestra.Vantrel;

/// <summary>
/// A hand that shows the player what to do. It taps on one position, or drags from the first of several positions to the last, until it is
/// ended. The positions are only updated when the screen size changes, so it doesn't follow moving objects.
/// </summary>
public sealed class PointyFinger : Component, IDisposable
{
    public const string IsShownParameter = "Active", HiddenState = "PointyFingerInactive";
    const float Offscreen = -9999, MoveTime = 1, ReturnTime = .5f;
    static readonly WaitRealSeconds PauseInDrag = new(1);

    /// <summary>The positions that the finger points at, as seen through a camera.</summary>
    /// <param name="ScreenCoordinates">In screen pixels. Z is ignored.</param>
    /// <param name="Loop">Whether a drag is repeated. If false, the finger ends itself after the first one.</param>
    /// <param name="Layer">The layer of the finger's <see cref="CameraDepthSorterCanvas"/>. Null for the one in its template.</param>
    public sealed record Config(Camera Camera, Vector3[] ScreenCoordinates, bool Loop, int? Layer)
    {
        /// <summary>Calculates the coordinates again after the screen size has changed.</summary>
        public Func<Vector3[]>? RecalculateCoordinates { get; init; }
    }

    public sealed class Factory : Factory<Config, PointyFinger>;

    [Authored] public UIRect pointyFingerRect = null!;
    [Authored] public UIParticles pointerTrail = null!;
    [Authored] public Animator animator = null!;
    [Authored] public CameraDepthSorterCanvas depthHandler = null!;

    [Inject] readonly Config cfg = null!;
    [InjectOptional] readonly IPointyFingerGraphic? graphic;

    readonly Deferred pointyFingerDone = new();
    Vector3[] localPositions = [];
    Vector3[]? updatedCoordinates;
    ScreenInfo screen;
    JTween? currentFingerTween;
    int currentPosition;

    /// <summary>Resolves when the finger is ended. Rejected if the finger is destroyed before that.</summary>
    public IPromise EndPromise => pointyFingerDone;

    /// <summary>The positions that the finger points at, in screen pixels.</summary>
    public IReadOnlyList<Vector3> ScreenCoordinates => updatedCoordinates ?? cfg.ScreenCoordinates;

    public void OverrideRotationAndScale(float rotation, Vector3 scale)
    {
        pointyFingerRect.LocalScale = scale;
        pointyFingerRect.LocalEulerAngles = new(0, 0, rotation);
    }

    /// <summary>Shows a finger that already stays on the screen, with its trail. Currently, nothing calls this.</summary>
    public void FingerMovementStart()
    {
        graphic?.DragIdle();
        pointerTrail.Play();
    }

    public void EndPointyFinger()
    {
        if (!pointyFingerDone.IsPending()) return;
        pointyFingerDone.Resolve();
        if (Object.IsActiveInHierarchy) StartRoutine(Leave());
        else Object.GameplayDestroy();
    }

    /// <summary>Ends the finger, if there is one, and sets the reference to null.</summary>
    public static void End(ref PointyFinger? finger)
    {
        if (finger.IsAlive()) finger.EndPointyFinger();
        finger = null;
    }

    public void Dispose() => EndPointyFinger();

    protected override void Start()
    {
        Object.InitializeChildren(includeInactive: false);
        animator.SetBool(IsShownParameter, true);
        if (cfg.Layer is { } layer) depthHandler.Layer = layer;
        screen = World.Screen;
        StartRoutine(AppearNextFrame());
    }

    protected override void Frame()
    {
        if (screen == World.Screen || cfg.RecalculateCoordinates == null || !pointyFingerDone.IsPending()) return;
        screen = World.Screen;
        StartRoutine(FollowNextFrame(cfg.RecalculateCoordinates));
    }

    protected override void ApplicationQuits() => Fail("Application Quit");
    protected override void Destroyed() => Fail("Object Destroyed Before Close");

    void Fail(string reason)
    {
        if (pointyFingerDone.IsPending()) pointyFingerDone.Reject(new InvalidOperationException(reason));
    }

    /// <summary>Waits for a frame, because the canvas isn't in front of the camera before that.</summary>
    IEnumerator AppearNextFrame()
    {
        pointyFingerRect.LocalPosition = new(Offscreen, Offscreen, 0);
        yield return null;
        localPositions = [.. ScreenCoordinates.Select(ToLocal)];
        yield return Act();
    }

    /// <summary>Waits for a frame, because the objects that the finger points at aren't at their new positions before that.</summary>
    IEnumerator FollowNextFrame(Func<Vector3[]> findCoordinates)
    {
        yield return null;
        updatedCoordinates = findCoordinates();
        localPositions = Array.ConvertAll(updatedCoordinates, ToLocal);
        if (localPositions.Length == 1) pointyFingerRect.LocalPosition = localPositions[0];
    }

    Vector3 ToLocal(Vector3 pixel)
    {
        var plane = pointyFingerRect.Parent!;
        var intersection = cfg.Camera.ScreenRay(new(pixel.X, pixel.Y)).IntersectPlane(plane.Position, plane.Forward);
        return intersection is { } point ? plane.ToLocal(point) with { Z = 0 } : new(Offscreen, Offscreen, 0);
    }

    IEnumerator Act()
    {
        if (localPositions.Length == 0) yield break;
        if (localPositions.Length == 1)
        {
            yield return Wait(graphic?.Tap());
            pointyFingerRect.LocalPosition = localPositions[0];
            yield break;
        }
        do yield return Drag();
        while (cfg.Loop);
        EndPointyFinger();
    }

    IEnumerator Drag()
    {
        // Before the first drag, the finger stays off screen until the graphic is ready.
        yield return Wait(graphic?.DragOn());
        pointyFingerRect.LocalPosition = localPositions[0];
        yield return PauseInDrag;
        pointerTrail.Play();
        for (currentPosition = 1; currentPosition < localPositions.Length; currentPosition++) yield return MoveTo(currentPosition, MoveTime);
        pointerTrail.Stop();
        yield return Wait(graphic?.DragOff());
        yield return PauseInDrag;
        if (!cfg.Loop) yield break;
        yield return MoveTo(positionIndex: 0, ReturnTime);
        yield return PauseInDrag;
    }

    PromiseYieldInstruction MoveTo(int positionIndex, float seconds)
    {
        currentFingerTween = currentFingerTween.IfAlive() ?? Object.Add<JTween>();
        return currentFingerTween.EaseTo(new TweenableTransformLocalPosition(pointyFingerRect, localPositions[positionIndex]), seconds).ToYieldInstruction();
    }

    IEnumerator Leave()
    {
        animator.SetBool(IsShownParameter, false);
        while (animator.IsInTransition() || !animator.IsInState(HiddenState)) yield return null;
        Object.GameplayDestroy();
    }

    static IEnumerator Wait(IPromise? promise)
    {
        while (promise != null && promise.IsPending()) yield return null;
    }
}

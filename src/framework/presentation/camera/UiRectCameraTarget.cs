namespace Kestra.Vantrel.CameraTools;

/// <summary>A target that frames exactly the area of a UI rectangle, by default that of its own object.</summary>
public sealed class UiRectCameraTarget : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    /// <summary>The lower right, upper right and upper left corner. The size and the centre follow from these three.</summary>
    readonly Vector3[] Corners = new Vector3[3];
    UIRect? target;
    bool beingDestroyed;

    /// <summary>An additive target without any effect if there is no rectangle, and the default value once the component is destroyed.</summary>
    public CameraTargetInfo TargetInfo
    {
        get
        {
            if (beingDestroyed) return default;
            if (!target.IsAlive()) return new(CapturePosition: default, CaptureEulers: default, CaptureAspect: 1, CaptureDiagonal: 0, IsAdditive: true);
            var rect = target.Rect;
            Corners[0] = target.ToWorld(new(rect.Right, rect.Y, 0));
            Corners[1] = target.ToWorld(new(rect.Right, rect.Top, 0));
            Corners[2] = target.ToWorld(new(rect.X, rect.Top, 0));
            float aspect = Vector3.Distance(Corners[2], Corners[1]) / Vector3.Distance(Corners[1], Corners[0]);
            return new((Corners[2] + Corners[0]) / 2, target.EulerAngles, aspect, Vector3.Distance(Corners[2], Corners[0]));
        }
    }

    public void SetRectTarget(UIRect? rect)
    {
        Initialize();
        target = rect;
    }

    protected override void Initialized()
    {
        base.Initialized();
        target = Transform as UIRect;
    }

    protected override void Destroyed() => beingDestroyed = true;
}

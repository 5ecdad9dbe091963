namespace Kestra.Vantrel.CameraTools;

/// <summary>A target that frames exactly the area of a UI rectangle, by default that of its own object.</summary>
public sealed class UiRectCameraTarget : VantrelInitializableBehaviour, ICameraTargetInfoSource
{
    readonly Vector3[] Corners = new Vector3[3];
    UIRect? target;
    bool beingDestroyed;

    /// <summary>If there is no rectangle, this is an additive target without any effect.</summary>
    public CameraTargetInfo TargetInfo
    {
        get
        {
            if (beingDestroyed) return default;
            if (!target.IsAlive()) return new(default, default, 1, 0, IsAdditive: true);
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

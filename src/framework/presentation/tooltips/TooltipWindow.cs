using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>Stands beside a point of the screen and follows it: the free space in its frame is shared out around the body.</summary>
[CallbackOrder(Late = 500)]
public sealed class TooltipWindow : Component
{
    [Authored] public CameraIdentifier? cameraIdentifier;
    [Authored] public UIRect frame = null!;
    [Authored] public LayoutElement[] spacerTop = [];
    [Authored] public LayoutElement[] spacerBottom = [];
    [Authored] public LayoutElement[] spacerLeft = [];
    [Authored] public LayoutElement[] spacerRight = [];

    [Inject] readonly CameraIdentifierService cameraIdentifierService = null!;

    readonly List<ITooltipLifetimeListener> lifetimeListeners = [];
    Camera? cam;
    Pool? pool;
    Config? cfg;
    bool isActive;

    public sealed record Config(IScreenSpaceLocator Locator, IVantrelWrapper Payload);

    public sealed class Pool : MemoryPool<Config, TooltipWindow>
    {
        protected override void Created(TooltipWindow item) => item.Object.GetAllInChildren(item.lifetimeListeners, includeInactive: true);

        protected override void Spawned(Config first, TooltipWindow item)
        {
            (item.pool, item.cfg, item.isActive) = (this, first, true);
            item.World.Notify(item.lifetimeListeners, listener => listener.TooltipActivated(first));
        }

        protected override void Despawned(TooltipWindow item)
        {
            (item.pool, item.cfg) = (null, null);
            item.World.Notify(item.lifetimeListeners, static listener => listener.TooltipDeactivated());
        }
    }

    public void Finish()
    {
        if (!isActive) return;
        isActive = false;
        if (pool != null) pool.Despawn(this);
        else Object.Destroy();
    }

    protected override void Start() => cam = cameraIdentifierService.GetCameraInfo(cameraIdentifier)?.Camera;

    protected override void LateFrame()
    {
        if (cfg?.Locator is not { } locator || !locator.IsAlive() || !cam.IsAlive())
        {
            DivideFreeSpace(default, default);
            return;
        }
        var target = GetPositionInFrame(cam.ScreenRay(locator.ScreenPosition));
        DivideFreeSpace(target, Vector2.One - target);
    }

    /// <summary>From the lower left to the upper right corner of the frame: 0 to 1.</summary>
    Vector2 GetPositionInFrame(in Ray ray)
    {
        var rect = frame.Rect;
        float depth = frame.ToWorld(new(rect.Center, 0)).Z;
        var point = frame.ToLocal(ray.At((depth - ray.Origin.Z) / ray.Direction.Z));
        return Vector2.Clamp((new Vector2(point.X, point.Y) - rect.Min) / rect.Size, Vector2.Zero, Vector2.One);
    }

    void DivideFreeSpace(Vector2 before, Vector2 after)
    {
        foreach (var spacer in spacerLeft) spacer.FlexibleWidth = before.X;
        foreach (var spacer in spacerRight) spacer.FlexibleWidth = after.X;
        foreach (var spacer in spacerBottom) spacer.FlexibleHeight = before.Y;
        foreach (var spacer in spacerTop) spacer.FlexibleHeight = after.Y;
    }
}

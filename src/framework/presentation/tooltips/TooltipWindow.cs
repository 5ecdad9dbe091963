/*
 * Runs a pooled tooltip from spawn to despawn. Spawning stores the config and lets the listeners
 * fill the window. After that, each late frame projects the locator's screen position into the
 * frame and converts it into flexible sizes for the spacers. Finishing hands the window back to
 * its pool, which drops the config and notifies the listeners again.
 */
using Kestra.Vantrel;

namespace Vell.Framework.Presentation;

/// <summary>
/// A tooltip beside a point on the screen, which it follows. To position it, the free space in its frame is divided among the spacers around it.
/// </summary>
[CallbackOrder(Late = 500)] // After the camera and the objects that tooltips point at have moved.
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
        /// <summary>
        /// The listeners are collected here and reused for every later spawn, so one added to the
        /// window afterwards isn't notified. Inactive objects are included because listeners may
        /// sit on parts that are currently hidden.
        /// </summary>
        protected override void Created(TooltipWindow window) => window.Object.GetAllInChildren(window.lifetimeListeners, includeInactive: true);

        protected override void Spawned(Config config, TooltipWindow window)
        {
            (window.pool, window.cfg, window.isActive) = (this, config, true);
            window.World.Notify(window.lifetimeListeners, listener => listener.TooltipActivated(config));
        }

        protected override void Despawned(TooltipWindow window)
        {
            (window.pool, window.cfg) = (null, null);
            window.World.Notify(window.lifetimeListeners, static listener => listener.TooltipDeactivated());
        }
    }

    public void Finish()
    {
        // Makes repeated calls harmless. The flag is cleared before despawning, so a listener that
        // calls this again during deactivation returns here.
        if (!isActive) return;
        isActive = false;
        if (pool != null) pool.Despawn(this);
        else Object.Destroy();
    }

    protected override void Start() => cam = cameraIdentifierService.GetCameraInfo(cameraIdentifier)?.Camera;

    protected override void LateFrame()
    {
        // Without a config, a living locator or a camera there is no target, so every spacer gets
        // a flexible size of zero.
        if (cfg?.Locator is not { } locator || !locator.IsAlive() || !cam.IsAlive())
        {
            DivideFreeSpace(spaceBefore: default, spaceAfter: default);
            return;
        }
        var target = GetPositionInFrame(cam.ScreenRay(locator.ScreenPosition));
        // A target of (0.25, 0.5) gives 0.25 to the left spacers, 0.75 to the right ones and 0.5
        // to those below and above.
        DivideFreeSpace(target, Vector2.One - target);
    }

    /// <summary>Returns the position in the frame, from (0, 0) at the lower left corner to (1, 1) at the upper right one.</summary>
    Vector2 GetPositionInFrame(in Ray ray)
    {
        var rect = frame.Rect;
        float depth = frame.ToWorld(new(rect.Center, 0)).Z;
        // Follows the ray to the world Z of the frame's centre, which presumes a frame lying in a
        // plane of constant Z. With origin Z -10, direction Z 0.5 and depth 0, the distance is 20.
        var point = frame.ToLocal(ray.At((depth - ray.Origin.Z) / ray.Direction.Z));
        // Clamping keeps both shares from becoming negative when the point lies outside the frame.
        return Vector2.Clamp((new Vector2(point.X, point.Y) - rect.Min) / rect.Size, Vector2.Zero, Vector2.One);
    }

    void DivideFreeSpace(Vector2 spaceBefore, Vector2 spaceAfter)
    {
        foreach (var spacer in spacerLeft) spacer.FlexibleWidth = spaceBefore.X;
        foreach (var spacer in spacerRight) spacer.FlexibleWidth = spaceAfter.X;
        foreach (var spacer in spacerBottom) spacer.FlexibleHeight = spaceBefore.Y;
        foreach (var spacer in spacerTop) spacer.FlexibleHeight = spaceAfter.Y;
    }
}

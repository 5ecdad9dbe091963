namespace Vell.Game.Services;

/// <summary>Keeps rectangles within the safe area of the screen.</summary>
public sealed class SafeAreaController : Component
{
    public enum UpdateTiming
    {
        Created = 0,
        FirstFrame = 1,
        EveryFrame = 2,
        EveryFixedStep = 3,
    }

    [Authored] public UpdateTiming updateTimming;
    [Authored] public List<UIRect> safeAreaList = [];
    [InjectOptional] readonly ContrainResolutionByAspectRatioConfig? contrainResolutionByAspectRatioConfig;

    Vector2 saAnchorMin, saAnchorMax;

    public void ShowSafeArea()
    {
        var (area, screen) = (GetUsableArea(World, contrainResolutionByAspectRatioConfig), new Vector2(World.Screen.Width, World.Screen.Height));
        (saAnchorMin, saAnchorMax) = (area.Min / screen, area.Max / screen);
        foreach (var rect in safeAreaList) (rect.AnchorMin, rect.AnchorMax) = (saAnchorMin, saAnchorMax);
    }

    /// <summary>Returns the area for the controls of a screen, in pixels.</summary>
    public static Rect GetUsableArea(World world, ContrainResolutionByAspectRatioConfig? limit) => limit?.UsableArea ?? world.SafeArea;

    protected override void Created()
    {
        // Rectangles that are updated in every frame must already be in their place in the first one.
        if (updateTimming is UpdateTiming.Created or UpdateTiming.EveryFrame) ShowSafeArea();
    }

    protected override void Start()
    {
        if (updateTimming == UpdateTiming.FirstFrame) ShowSafeArea();
    }

    protected override void Frame()
    {
        if (updateTimming == UpdateTiming.EveryFrame) ShowSafeArea();
    }

    protected override void FixedFrame()
    {
        if (updateTimming == UpdateTiming.EveryFixedStep) ShowSafeArea();
    }
}

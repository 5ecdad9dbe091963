namespace Vell.Game.BattleUi;

/// <summary>Enlarges a rectangle to the aspect ratio of the part of the screen that shows the battlefield.</summary>
public sealed class MatchRectToAspectRatio : VantrelInitializableBehaviour
{
    [Inject] readonly CombatViewportAdjuster viewportAdjuster = null!;

    [Authored] public UIRect targetRect = null!;

    Vector2 initialSizeDelta;

    /// <summary>If the object has no <see cref="AspectRatioAdjustment"/>, the rectangle keeps its size.</summary>
    internal static Vector2 Fit(Vector2 initialSize, AspectRatioAdjustmentType? adjustment, Vector2 cameraSize)
    {
        float aspect = cameraSize.X / cameraSize.Y;
        return adjustment switch
        {
            AspectRatioAdjustmentType.AdjustWidthToMatchHeight => initialSize with { X = MathF.Max(initialSize.X, aspect * initialSize.Y) },
            AspectRatioAdjustmentType.AdjustHeightToMatchWidth => initialSize with { Y = MathF.Max(initialSize.Y, initialSize.X / aspect) },
            _ => initialSize,
        };
    }

    protected override void Initialized()
    {
        initialSizeDelta = targetRect.SizeDelta;
    }

    protected override void InitializedThenEnabled()
    {
        viewportAdjuster.CombatCameraSize.OnValueChanged += Adjust;
        Adjust();
    }

    protected override void Deactivated()
    {
        if (IsInitialized) viewportAdjuster.CombatCameraSize.OnValueChanged -= Adjust;
    }

    void Adjust() => targetRect.SizeDelta = Fit(initialSizeDelta, Get<AspectRatioAdjustment>()?.AdjustmentType, viewportAdjuster.CombatCameraSize.Current);
}

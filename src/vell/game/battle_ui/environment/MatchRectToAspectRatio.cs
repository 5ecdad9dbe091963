namespace Vell.Game.BattleUi;

/// <summary>Grows a rectangle so that it has the shape of the fight's picture.</summary>
public sealed class MatchRectToAspectRatio : VantrelInitializableBehaviour
{
    [Inject] readonly CombatViewportAdjuster viewportAdjuster = null!;

    [Authored] public UIRect targetRect = null!;

    Vector2 initialSizeDelta;

    /// <summary>Without an adjustment beside the component the rectangle keeps its size.</summary>
    internal static Vector2 Fit(Vector2 initial, AspectRatioAdjustmentType? adjustment, Vector2 camera)
    {
        float aspect = camera.X / camera.Y;
        return adjustment switch
        {
            AspectRatioAdjustmentType.AdjustWidthToMatchHeight => initial with { X = MathF.Max(initial.X, aspect * initial.Y) },
            AspectRatioAdjustmentType.AdjustHeightToMatchWidth => initial with { Y = MathF.Max(initial.Y, initial.X / aspect) },
            _ => initial,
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

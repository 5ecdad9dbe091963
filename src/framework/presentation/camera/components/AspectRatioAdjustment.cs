namespace Vell.Framework.Presentation;

public enum AspectRatioAdjustmentType { AdjustHeightToMatchWidth = 0, AdjustWidthToMatchHeight = 1 }

/// <summary>Defines which side of a rectangle is adjusted to match an aspect ratio.</summary>
public sealed class AspectRatioAdjustment : Component
{
    [Authored] public AspectRatioAdjustmentType AdjustmentType;
}

namespace Vell.Framework.Presentation;

public enum AspectRatioAdjustmentType { AdjustHeightToMatchWidth = 0, AdjustWidthToMatchHeight = 1 }

/// <summary>Says which side of a rectangle gives way to an aspect ratio.</summary>
public sealed class AspectRatioAdjustment : Component
{
    [Authored] public AspectRatioAdjustmentType AdjustmentType;
}

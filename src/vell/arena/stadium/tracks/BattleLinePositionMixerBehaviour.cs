/*
 * Blends the clips of a battle line track into one adjustment per alien and holds it on the line
 * through lenses. BattleLinePositionTrack keeps one instance per director, calls ProcessFrame for
 * each mix and ClearLenses at the end. Each Side creates its lenses on first use and then only
 * updates their data, until a frame without a weighted clip or the end of the timeline removes
 * them.
 */
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Holds the lenses with which a playing timeline controls a battle line and the models on it.</summary>
sealed class BattleLinePositionMixerBehaviour
{
    readonly Side left = new(isLeft: true), right = new(isLeft: false);
    /// <summary>
    /// Stays true after ClearLenses, so a gap between clips doesn't force another immediate update.
    /// </summary>
    bool hasBegun;

    public void ProcessFrame(TorkBattleLine battleLine, ReadOnlySpan<TimelineInput> inputs)
    {
        var (leftSum, rightSum) = (default(Adjustment), default(Adjustment));
        bool isActive = false;
        foreach (var input in inputs)
        {
            if (input.Weight <= 0) continue;
            var clip = (BattleLinePositionBehaviour)input.Clip.Data!;
            isActive = true;
            // Adds up weighted values: clips with distances 1 and 0.2 at weights 0.25 and 0.75
            // give 0.25 + 0.15 = 0.4.
            leftSum = leftSum.Plus(input.Weight, new(clip.LeftDistance, clip.LeftDistanceOffset, clip.LeftRotationRateMultiplier, clip.LeftRotationXZ, clip.LeftPathAdjustments));
            rightSum = rightSum.Plus(input.Weight, new(clip.RightDistance, clip.RightDistanceOffset, clip.RightRotationRateMultiplier, clip.RightRotationXZ, clip.RightPathAdjustments));
        }
        if (isActive)
        {
            left.Hold(battleLine, battleLine.LeftTorkRig, leftSum);
            right.Hold(battleLine, battleLine.RightTorkRig, rightSum);
        }
        else ClearLenses();
        // Drops the lenses instead of holding the empty sums, whose distance of 0 would put each
        // alien in the other's place.
        if (hasBegun) return;
        hasBegun = true;
        // Shows the first pose at once, before the line's next update.
        battleLine.RunUpdate(0);
    }

    public void ClearLenses()
    {
        left.Clear();
        right.Clear();
    }

    readonly record struct Adjustment(float Distance, float Offset, float RotationRate, Vector2 Tilt, TorkEllipticalPath Path)
    {
        public Adjustment Plus(float weight, in Adjustment other) => new(
            Distance + other.Distance * weight, Offset + other.Offset * weight, RotationRate + other.RotationRate * weight,
            Tilt + other.Tilt * weight, Path + other.Path * weight);
    }

    sealed class Side(bool isLeft)
    {
        MutableLens<float>? distanceLens;
        IMutableDestructibleLens<float>? rotationRateLens;
        MutableLens<TorkEllipticalPath>? pathLens;
        TorkBattleLineOffsetLens? offsetLens;
        TorkAnimationRig? controlledRig;

        public void Hold(TorkBattleLine battleLine, TorkAnimationRig? rig, in Adjustment adjustment)
        {
            (distanceLens ??= battleLine.CreateMultiplyLens(isLeft)).SetData(adjustment.Distance);
            (pathLens ??= battleLine.CreateEllipticalPathLens(isLeft)).SetData(adjustment.Path);
            offsetLens ??= battleLine.CreateOffsetLens(isLeft);
            (offsetLens.PositionOffset, offsetLens.AngleOffsetXZ) = (adjustment.Offset, adjustment.Tilt);
            // The rotation rate lens belongs to the rig, unlike the other three, which belong to
            // the line. A new rig therefore needs a new lens, and the old rig must lose its own.
            if (rig != controlledRig) LensUtilities.FlushLens(ref rotationRateLens);
            controlledRig = rig;
            if (rig.IsAlive()) (rotationRateLens ??= rig.CreateRotationRateLens()).SetData(adjustment.RotationRate);
        }

        public void Clear()
        {
            LensUtilities.FlushLens(ref offsetLens);
            LensUtilities.FlushLens(ref distanceLens);
            LensUtilities.FlushLens(ref rotationRateLens);
            LensUtilities.FlushLens(ref pathLens);
            controlledRig = null;
        }
    }
}

using Kestra.Vantrel.Util;

namespace Kestra.Vantrel;

/// <summary>Moves a transform from its current world position. Not used by the game.</summary>
public class TweenableTransformGlobalPosition(Transform transform, Vector3 destPos) : TweenableActionValue<Vector3>(
    transform.Position, destPos, (t, from, to) => transform.Position = Vector3.Lerp(from, to, t));

/// <summary>Moves a transform from its current local position.</summary>
public class TweenableTransformLocalPosition(Transform transform, Vector3 destPos) : TweenableActionValue<Vector3>(
    transform.LocalPosition, destPos, (t, from, to) => transform.LocalPosition = Vector3.Lerp(from, to, t));

/// <summary>Scales a transform from its current size. The scale never becomes exactly zero.</summary>
public class TweenableTransformScale(Transform transform, Vector3 destScale) : TweenableActionValue<Vector3>(
    transform.LocalScale, destScale, (t, from, to) => transform.LocalScale = NotZero(Vector3.Lerp(from, to, t)))
{
    static readonly Vector3Comparer comparer = new();

    static Vector3 NotZero(Vector3 scale) => comparer.Equals(scale, Vector3.Zero) ? new(0.00001f) : scale;
}

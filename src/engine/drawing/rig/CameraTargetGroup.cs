namespace Vell.Engine;

/// <summary>Several targets that a camera keeps in view together.</summary>
public sealed class CameraTargetGroup : Component
{
    /// <summary>
    /// A target in the group. The lower its weight, the less it affects the view; with 0 it is ignored. Changes of the weight move the
    /// camera smoothly.
    /// </summary>
    public sealed class Target
    {
        [Authored] public Transform? Transform;
        [Authored] public float Weight = 1;
        [Authored] public float Radius;
    }

    [Authored] public List<Target> Targets = [];

    /// <summary>Returns the centre, width and height of the group for a camera with this rotation. Null if the group is empty.</summary>
    public (Vector3 Center, Vector2 Size)? GetBounds(Quaternion view)
    {
        float totalWeight = 0, maxWeight = 0;
        var average = Vector3.Zero;
        foreach (var target in Targets)
        {
            if (!IsIncluded(target)) continue;
            totalWeight += target.Weight;
            maxWeight = Math.Max(maxWeight, target.Weight);
            average += target.Transform!.Position * target.Weight;
        }
        if (totalWeight <= 0) return null;
        average /= totalWeight;

        var toCameraSpace = Quaternion.Conjugate(view);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var target in Targets)
        {
            if (!IsIncluded(target)) continue;
            // A target with a lower weight is treated as smaller and as nearer to the others.
            float share = target.Weight / maxWeight;
            var position = Vector3.Transform(Vector3.Lerp(average, target.Transform!.Position, share), toCameraSpace);
            min = Vector3.Min(min, position - new Vector3(target.Radius * share));
            max = Vector3.Max(max, position + new Vector3(target.Radius * share));
        }
        return (Vector3.Transform((min + max) / 2, view), new(max.X - min.X, max.Y - min.Y));
    }

    static bool IsIncluded(Target target) => target.Weight > 0 && target.Transform.IsAlive();
}

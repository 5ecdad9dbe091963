namespace Vell.Engine;

/// <summary>Several things that a camera keeps in view together.</summary>
public sealed class CameraTargetGroup : Component
{
    /// <summary>A target of a lower weight is framed less, one of weight 0 not at all; the change is smooth.</summary>
    public sealed class Target
    {
        [Authored] public Transform? Transform;
        [Authored] public float Weight = 1;
        [Authored] public float Radius;
    }

    [Authored] public List<Target> Targets = [];

    /// <summary>The middle of the group and its width and height, for a camera turned like this; null: nothing is in it.</summary>
    public (Vector3 Center, Vector2 Size)? GetBounds(Quaternion view)
    {
        float sum = 0, heaviest = 0;
        var average = Vector3.Zero;
        foreach (var target in Targets)
        {
            if (!Counts(target)) continue;
            sum += target.Weight;
            heaviest = Math.Max(heaviest, target.Weight);
            average += target.Transform!.Position * target.Weight;
        }
        if (sum <= 0) return null;
        average /= sum;

        var back = Quaternion.Conjugate(view);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var target in Targets)
        {
            if (!Counts(target)) continue;
            float share = target.Weight / heaviest;
            var place = Vector3.Transform(Vector3.Lerp(average, target.Transform!.Position, share), back);
            min = Vector3.Min(min, place - new Vector3(target.Radius * share));
            max = Vector3.Max(max, place + new Vector3(target.Radius * share));
        }
        return (Vector3.Transform((min + max) / 2, view), new(max.X - min.X, max.Y - min.Y));
    }

    static bool Counts(Target target) => target.Weight > 0 && target.Transform.IsAlive();
}

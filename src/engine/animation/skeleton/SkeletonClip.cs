namespace Vell.Engine;

/// <summary>An animation of one figure, or a section of it.</summary>
sealed class SkeletonClip
{
    internal sealed record BoneTrack(int Bone, SkeletonKey[]? Rotate, SkeletonKey[]? Translate, SkeletonKey[]? Scale);

    /// <summary>The part that a slot shows from each time on, as an index into the figure's parts; -1 for none.</summary>
    internal sealed record SlotTrack(int Slot, (float Time, int Part)[] Keys);

    internal readonly record struct Marker(float Time, string Name);

    public required string Name { get; init; }
    public required BoneTrack[] Bones { get; init; }
    public required SlotTrack[] Slots { get; init; }

    /// <summary>The markers, with times from the start of the clip.</summary>
    public required Marker[] Markers { get; init; }
    public required float Duration { get; init; }
    public required bool Loops { get; init; }

    /// <summary>The time in the tracks at which the clip starts.</summary>
    public float Start { get; init; }
    public bool Backwards { get; init; }

    /// <summary>The animation that follows by itself unless another one is requested.</summary>
    public string? Next { get; init; }

    /// <summary>Writes the pose at a time of the clip. What the clip doesn't animate is left as it is.</summary>
    public void Sample(float time, BonePose[] bones, int[] parts)
    {
        float trackTime = Start + (Backwards ? Duration - time : time);
        foreach (var track in Bones)
        {
            ref var pose = ref bones[track.Bone];
            if (track.Rotate != null) pose.Rotation = SkeletonKey.Sample(track.Rotate, trackTime).X;
            if (track.Translate != null) (pose.X, pose.Y) = SkeletonKey.Sample(track.Translate, trackTime);
            if (track.Scale != null) (pose.ScaleX, pose.ScaleY) = SkeletonKey.Sample(track.Scale, trackTime);
        }
        foreach (var track in Slots)
            foreach (var (from, part) in track.Keys)
                if (from <= trackTime) parts[track.Slot] = part;
    }
}

namespace Vell.Engine;

/// <summary>One animation of one figure, or a piece of it.</summary>
sealed class SkeletonClip
{
    internal sealed record BoneTrack(int Bone, SkeletonKey[]? Rotate, SkeletonKey[]? Translate, SkeletonKey[]? Scale);

    /// <summary>What a slot shows from each time on: an index into the figure's parts, or nothing.</summary>
    internal sealed record SlotTrack(int Slot, (float Time, int Part)[] Keys);

    internal readonly record struct Marker(float Time, string Name);

    public required string Name { get; init; }
    public required BoneTrack[] Bones { get; init; }
    public required SlotTrack[] Slots { get; init; }

    /// <summary>Times count from the start of the clip.</summary>
    public required Marker[] Markers { get; init; }
    public required float Duration { get; init; }
    public required bool Loops { get; init; }

    /// <summary>Where the clip starts within the tracks.</summary>
    public float Start { get; init; }
    public bool Backwards { get; init; }

    /// <summary>What follows by itself when nothing else is asked for.</summary>
    public string? Next { get; init; }

    public void Sample(float time, BonePose[] bones, int[] parts)
    {
        float at = Start + (Backwards ? Duration - time : time);
        foreach (var track in Bones)
        {
            ref var pose = ref bones[track.Bone];
            if (track.Rotate != null) pose.Rotation = SkeletonKey.Sample(track.Rotate, at).X;
            if (track.Translate != null) (pose.X, pose.Y) = SkeletonKey.Sample(track.Translate, at);
            if (track.Scale != null) (pose.ScaleX, pose.ScaleY) = SkeletonKey.Sample(track.Scale, at);
        }
        foreach (var track in Slots)
            foreach (var (from, part) in track.Keys)
                if (from <= at) parts[track.Slot] = part;
    }
}

using System.Numerics;

namespace Vell.Engine;

/// <summary>
/// Plays the animations of one figure, one at a time, and draws it. In the figure's coordinates the point on the ground is at 0, y points
/// up, and the units are those of the original drawing. Events are raised within <see cref="Update"/>.
/// </summary>
public sealed class Skeleton
{
    /// <summary>How long the pose takes to blend into a new animation.</summary>
    const float BlendSeconds = .1f;

    readonly BonePose[] pose, blendStartPose;

    /// <summary>The part that each slot shows now, and the one that it shows unless an animation changes it. Indices of parts; -1 for none.</summary>
    readonly int[] visibleParts, defaultParts;

    /// <summary>Convert from each bone's coordinates to those of the drawing.</summary>
    readonly Matrix3x2[] boneMatrices;
    readonly Queue<SkeletonEntry> queue = [];
    float blendSecondsLeft, holdSecondsLeft;
    bool wasUpdated;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        pose = new BonePose[data.Bones.Length];
        blendStartPose = new BonePose[pose.Length];
        visibleParts = new int[data.Slots.Length];
        defaultParts = [.. data.Slots.Select(static slot => slot.Part)];
        boneMatrices = new Matrix3x2[pose.Length];
        ResetPose();
        UpdateBoneMatrices();
    }

    /// <summary>Raised when an animation reaches its end, also at the end of each loop. Passes the name that was requested.</summary>
    public event Action<string>? Completed;

    /// <summary>Raised when an animation passes one of its markers, such as "hit", "fire" or "land".</summary>
    public event Action<string>? MarkerReached;

    public SkeletonData Data { get; }
    public SkeletonEntry? Current { get; private set; }
    public string CurrentName => Current?.Name ?? "";
    public float TimeScale { get; set; } = 1;

    /// <summary>Whether the figure is mirrored. Its sprites face right.</summary>
    public bool FacesLeft { get; set; }

    /// <summary>
    /// Starts an animation at once and clears the queue. If the figure doesn't have it, the pose stays as it is and the animation completes
    /// at the next update. If <paramref name="loop"/> is null, the animation's own setting applies.
    /// </summary>
    public SkeletonEntry Play(string name, bool? loop = null)
    {
        foreach (var queuedEntry in queue) queuedEntry.IsComplete = true;
        queue.Clear();
        var entry = CreateEntry(name, loop);
        Begin(entry);
        ShowPose();
        return entry;
    }

    /// <summary>Plays an animation after the current one and those queued before. A looping animation ends with its current pass.</summary>
    public SkeletonEntry Queue(string name, bool? loop = null)
    {
        if (Current == null) return Play(name, loop);
        var entry = CreateEntry(name, loop);
        queue.Enqueue(entry);
        return entry;
    }

    /// <summary>
    /// Shows an extra part from now on. Its slot has the same name and is normally empty. Does nothing if the figure doesn't have the part.
    /// </summary>
    public void Wear(string part)
    {
        int slot = Array.FindIndex(Data.Slots, slot => slot.Name == part);
        if (slot >= 0) defaultParts[slot] = Array.FindIndex(Data.Parts, candidate => candidate.Name == part);
    }

    /// <summary>Freezes the visible pose for some seconds, while the animation goes on.</summary>
    public void Hold(float seconds) => holdSecondsLeft = seconds;

    public void Update(float seconds)
    {
        bool isHeld = holdSecondsLeft > 0;
        holdSecondsLeft -= seconds;
        float remaining = Math.Max(0, seconds * TimeScale);
        blendSecondsLeft = Math.Max(0, blendSecondsLeft - remaining);
        wasUpdated = true;
        while (Advance(ref remaining)) { }
        if (isHeld && holdSecondsLeft <= 0)
        {
            // The animation has gone on meanwhile, so blend from the frozen pose instead of jumping.
            pose.CopyTo(blendStartPose, 0);
            blendSecondsLeft = BlendSeconds;
        }
        ShowPose();
    }

    /// <summary>The rectangle around all visible parts in the current pose.</summary>
    public Rect Bounds
    {
        get
        {
            var min = new System.Numerics.Vector2(float.MaxValue);
            var max = new System.Numerics.Vector2(float.MinValue);
            for (int i = 0; i < visibleParts.Length; i++)
            {
                if (visibleParts[i] < 0) continue;
                var (corner, right, up) = GetSpriteEdges(i);
                foreach (var point in (ReadOnlySpan<System.Numerics.Vector2>)[corner, corner + right, corner + up, corner + right + up])
                    (min, max) = (System.Numerics.Vector2.Min(min, point), System.Numerics.Vector2.Max(max, point));
            }
            return min.X > max.X ? default : new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    /// <summary>Adds the figure to a draw list. <paramref name="toWorld"/> converts its coordinates to world space.</summary>
    public void Draw(DrawList list, in Matrix toWorld, Color tint, Material material)
    {
        uint color = DrawList.Pack(tint);
        for (int i = 0; i < visibleParts.Length; i++)
        {
            if (visibleParts[i] < 0) continue;
            var sprite = Data.Parts[visibleParts[i]].Sprite;
            var (corner, right, up) = GetSpriteEdges(i);
            Vector3 worldCorner = Vector3.Transform(new(corner.X, corner.Y, 0), toWorld);
            Vector3 across = Vector3.TransformNormal(new(right.X, right.Y, 0), toWorld), upwards = Vector3.TransformNormal(new(up.X, up.Y, 0), toWorld);
            Vector2 uvMin = sprite.UvMin, uvMax = sprite.UvMax;
            list.AddQuad(sprite.Texture, material,
                new(worldCorner, new(uvMin.X, uvMax.Y), color), new(worldCorner + upwards, uvMin, color),
                new(worldCorner + upwards + across, new(uvMax.X, uvMin.Y), color), new(worldCorner + across, uvMax, color));
        }
    }

    /// <summary>Returns the skeleton that a component stores in a field. Replaces it first if the component's data has changed.</summary>
    internal static Skeleton Of(ref Skeleton? skeleton, SkeletonData? data, string firstAnimation)
    {
        data ??= SkeletonData.Empty;
        if (skeleton?.Data == data) return skeleton;
        skeleton = new(data);
        if (firstAnimation.Length > 0) skeleton.Play(firstAnimation);
        return skeleton;
    }

    SkeletonEntry CreateEntry(string name, bool? loop)
    {
        Data.Clips.TryGetValue(name, out var clip);
        return new(name, clip, loop ?? clip?.Loops ?? false);
    }

    void Begin(SkeletonEntry entry)
    {
        if (Current != null) Current.IsComplete = true;
        // Before the first update nothing has been visible that the animation could blend from.
        if (wasUpdated)
        {
            pose.CopyTo(blendStartPose, 0);
            blendSecondsLeft = BlendSeconds;
        }
        Current = entry;
    }

    /// <summary>Advances the animation, at most to the end of the current pass. Returns true if time is left for the next one.</summary>
    bool Advance(ref float remaining)
    {
        if (Current is not { } entry) return false;
        if (!entry.HasEnded)
        {
            float start = entry.Time, end = Math.Min(entry.Duration, start + remaining);
            remaining -= end - start;
            entry.MoveTo(end);
            if (!RaiseMarkers(entry, end) || end < entry.Duration) return false;

            entry.IsComplete = true;
            entry.HasEnded = !entry.Loop || entry.Duration == 0;
            Completed?.Invoke(entry.Name);
            if (Current != entry) return false;
        }
        if (queue.TryDequeue(out var next))
        {
            Begin(next);
            return true;
        }
        if (!entry.HasEnded)
        {
            entry.Time = 0;
            return remaining > 0;
        }
        if (entry.Clip?.Next is not { } nextName) return false;
        Begin(CreateEntry(nextName, loop: null));
        return true;
    }

    /// <summary>Raises the markers that have been passed. Returns false if a listener has started another animation.</summary>
    bool RaiseMarkers(SkeletonEntry entry, float endTime)
    {
        while (entry.NextMarker < entry.Clip?.Markers.Length && entry.Clip.Markers[entry.NextMarker].Time <= endTime)
        {
            string name = entry.Clip.Markers[entry.NextMarker++].Name;
            MarkerReached?.Invoke(name);
            if (Current != entry) return false;
        }
        return true;
    }

    void ShowPose()
    {
        if (Current?.Clip is not { } clip || holdSecondsLeft > 0) return;
        ResetPose();
        clip.Sample(Current.Time, pose, visibleParts);
        if (blendSecondsLeft > 0)
            for (int i = 0; i < pose.Length; i++) pose[i] = BonePose.Lerp(blendStartPose[i], pose[i], 1 - blendSecondsLeft / BlendSeconds);
        UpdateBoneMatrices();
    }

    void ResetPose()
    {
        Array.Fill(pose, BonePose.Rest);
        defaultParts.CopyTo(visibleParts, 0);
    }

    void UpdateBoneMatrices()
    {
        for (int i = 0; i < boneMatrices.Length; i++)
        {
            var bone = Data.Bones[i];
            ref readonly var bonePose = ref pose[i];
            boneMatrices[i] = Matrix3x2.CreateScale(bonePose.ScaleX, bonePose.ScaleY)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(bone.Rotation + bonePose.Rotation))
                * Matrix3x2.CreateTranslation(bone.X + bonePose.X, bone.Y + bonePose.Y);
            if (bone.Parent >= 0) boneMatrices[i] *= boneMatrices[bone.Parent];
        }
    }

    /// <summary>Returns where a slot's sprite is in the figure's coordinates: its lower left corner, lower edge and left edge.</summary>
    (System.Numerics.Vector2 Corner, System.Numerics.Vector2 Right, System.Numerics.Vector2 Up) GetSpriteEdges(int slot)
    {
        var part = Data.Parts[visibleParts[slot]];
        int bone = Data.Slots[slot].Bone;
        var toFigure = Data.Bones[bone].RestInverse * boneMatrices[bone]
            * Matrix3x2.CreateTranslation(-Data.Origin.X, -Data.Origin.Y) * Matrix3x2.CreateScale(FacesLeft ? -1 : 1, -1);
        var (size, corner) = (part.Sprite.Size, new System.Numerics.Vector2(part.X, part.Y + part.Sprite.Size.Y));
        return (System.Numerics.Vector2.Transform(corner, toFigure),
            System.Numerics.Vector2.TransformNormal(new(size.X, 0), toFigure),
            System.Numerics.Vector2.TransformNormal(new(0, -size.Y), toFigure));
    }
}

using System.Numerics;

namespace Vell.Engine;

/// <summary>
/// Plays one figure's animations, one at a time, and draws it. Its space has the ground point at 0, y upwards, and the units of the
/// drawing. Events come from within <see cref="Update"/>.
/// </summary>
public sealed class Skeleton
{
    /// <summary>Seconds in which a new animation takes over the pose.</summary>
    const float BlendTime = .1f;

    readonly BonePose[] pose, before;
    readonly int[] parts, usualParts;
    readonly Matrix3x2[] world;
    readonly Queue<SkeletonEntry> queue = [];
    float blendLeft, holdLeft;
    bool wasShown;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        pose = new BonePose[data.Bones.Length];
        before = new BonePose[pose.Length];
        parts = new int[data.Slots.Length];
        usualParts = [.. data.Slots.Select(static slot => slot.Part)];
        world = new Matrix3x2[pose.Length];
        Rest();
        Place();
    }

    /// <summary>An animation reached its end, at each end of a loop; carries the name it was asked for by.</summary>
    public event Action<string>? Completed;

    /// <summary>An animation passed one of its marks, such as "hit", "fire" or "land".</summary>
    public event Action<string>? MarkerReached;

    public SkeletonData Data { get; }
    public SkeletonEntry? Current { get; private set; }
    public string CurrentName => Current?.Name ?? "";
    public float TimeScale { get; set; } = 1;

    /// <summary>The figures are drawn facing right.</summary>
    public bool FacesLeft { get; set; }

    /// <summary>
    /// Starts an animation at once and forgets what was queued. One that the figure lacks keeps the pose and completes with the next
    /// update. Without <paramref name="loop"/> the animation's own setting holds.
    /// </summary>
    public SkeletonEntry Play(string name, bool? loop = null)
    {
        foreach (var dropped in queue) dropped.IsComplete = true;
        queue.Clear();
        var entry = Entry(name, loop);
        Begin(entry);
        ShowPose();
        return entry;
    }

    /// <summary>Follows when what plays now and what was queued before is over; a loop is left at the end of its pass.</summary>
    public SkeletonEntry Queue(string name, bool? loop = null)
    {
        if (Current == null) return Play(name, loop);
        var entry = Entry(name, loop);
        queue.Enqueue(entry);
        return entry;
    }

    /// <summary>Shows a part from now on whose slot, of the same name, is empty otherwise. Figures without it stay as they are.</summary>
    public void Wear(string part)
    {
        int slot = Array.FindIndex(Data.Slots, slot => slot.Name == part);
        if (slot >= 0) usualParts[slot] = Array.FindIndex(Data.Parts, drawn => drawn.Name == part);
    }

    /// <summary>Keeps the present pose on show for some seconds, while the animation goes on.</summary>
    public void Hold(float seconds) => holdLeft = seconds;

    public void Update(float seconds)
    {
        bool isHeld = holdLeft > 0;
        holdLeft -= seconds;
        float left = Math.Max(0, seconds * TimeScale);
        blendLeft = Math.Max(0, blendLeft - left);
        wasShown = true;
        while (Advance(ref left)) { }
        if (isHeld && holdLeft <= 0)
        {
            pose.CopyTo(before, 0);
            blendLeft = BlendTime;
        }
        ShowPose();
    }

    /// <summary>The rectangle around all that shows in the present pose.</summary>
    public Rect Bounds
    {
        get
        {
            var min = new System.Numerics.Vector2(float.MaxValue);
            var max = new System.Numerics.Vector2(float.MinValue);
            for (int i = 0; i < parts.Length; i++)
            {
                if (parts[i] < 0) continue;
                var (corner, right, up) = Frame(i);
                foreach (var point in (ReadOnlySpan<System.Numerics.Vector2>)[corner, corner + right, corner + up, corner + right + up])
                    (min, max) = (System.Numerics.Vector2.Min(min, point), System.Numerics.Vector2.Max(max, point));
            }
            return min.X > max.X ? default : new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    /// <summary>Adds the figure to what a camera draws; <paramref name="toWorld"/> places its space.</summary>
    public void Draw(DrawList list, in Matrix toWorld, Color tint, Material material)
    {
        uint color = DrawList.Pack(tint);
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i] < 0) continue;
            var sprite = Data.Parts[parts[i]].Sprite;
            var (corner, right, up) = Frame(i);
            Vector3 from = Vector3.Transform(new(corner.X, corner.Y, 0), toWorld);
            Vector3 across = Vector3.TransformNormal(new(right.X, right.Y, 0), toWorld), upwards = Vector3.TransformNormal(new(up.X, up.Y, 0), toWorld);
            Vector2 low = sprite.UvMin, high = sprite.UvMax;
            list.Quad(sprite.Texture, material,
                new(from, new(low.X, high.Y), color), new(from + upwards, low, color),
                new(from + upwards + across, new(high.X, low.Y), color), new(from + across, high, color));
        }
    }

    /// <summary>The player that a component keeps for its data; made anew when they are others.</summary>
    internal static Skeleton Of(ref Skeleton? player, SkeletonData? data, string firstAnimation)
    {
        data ??= SkeletonData.Empty;
        if (player?.Data == data) return player;
        player = new(data);
        if (firstAnimation.Length > 0) player.Play(firstAnimation);
        return player;
    }

    SkeletonEntry Entry(string name, bool? loop)
    {
        Data.Clips.TryGetValue(name, out var clip);
        return new(name, clip, loop ?? clip?.Loops ?? false);
    }

    void Begin(SkeletonEntry entry)
    {
        if (Current != null) Current.IsComplete = true;
        if (wasShown)
        {
            pose.CopyTo(before, 0);
            blendLeft = BlendTime;
        }
        Current = entry;
    }

    /// <summary>Plays on to the next end of a pass; true when time is left for what comes then.</summary>
    bool Advance(ref float left)
    {
        if (Current is not { } entry) return false;
        if (!entry.HasEnded)
        {
            float start = entry.Time, end = Math.Min(entry.Duration, start + left);
            left -= end - start;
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
            return left > 0;
        }
        if (entry.Clip?.Next is not { } following) return false;
        Begin(Entry(following, null));
        return true;
    }

    /// <summary>False when a listener started something else.</summary>
    bool RaiseMarkers(SkeletonEntry entry, float until)
    {
        while (entry.NextMarker < entry.Clip?.Markers.Length && entry.Clip.Markers[entry.NextMarker].Time <= until)
        {
            string name = entry.Clip.Markers[entry.NextMarker++].Name;
            MarkerReached?.Invoke(name);
            if (Current != entry) return false;
        }
        return true;
    }

    void ShowPose()
    {
        if (Current?.Clip is not { } clip || holdLeft > 0) return;
        Rest();
        clip.Sample(Current.Time, pose, parts);
        if (blendLeft > 0)
            for (int i = 0; i < pose.Length; i++) pose[i] = BonePose.Lerp(before[i], pose[i], 1 - blendLeft / BlendTime);
        Place();
    }

    void Rest()
    {
        Array.Fill(pose, BonePose.Rest);
        usualParts.CopyTo(parts, 0);
    }

    void Place()
    {
        for (int i = 0; i < world.Length; i++)
        {
            var bone = Data.Bones[i];
            ref readonly var now = ref pose[i];
            world[i] = Matrix3x2.CreateScale(now.ScaleX, now.ScaleY)
                * Matrix3x2.CreateRotation(float.DegreesToRadians(bone.Rotation + now.Rotation))
                * Matrix3x2.CreateTranslation(bone.X + now.X, bone.Y + now.Y);
            if (bone.Parent >= 0) world[i] *= world[bone.Parent];
        }
    }

    /// <summary>A slot's picture in the figure's space: lower left corner, lower edge, left edge.</summary>
    (System.Numerics.Vector2 Corner, System.Numerics.Vector2 Right, System.Numerics.Vector2 Up) Frame(int slot)
    {
        var part = Data.Parts[parts[slot]];
        int bone = Data.Slots[slot].Bone;
        var toFigure = Data.Bones[bone].RestInverse * world[bone]
            * Matrix3x2.CreateTranslation(-Data.Origin.X, -Data.Origin.Y) * Matrix3x2.CreateScale(FacesLeft ? -1 : 1, -1);
        var (size, corner) = (part.Sprite.Size, new System.Numerics.Vector2(part.X, part.Y + part.Sprite.Size.Y));
        return (System.Numerics.Vector2.Transform(corner, toFigure),
            System.Numerics.Vector2.TransformNormal(new(size.X, 0), toFigure),
            System.Numerics.Vector2.TransformNormal(new(0, -size.Y), toFigure));
    }
}

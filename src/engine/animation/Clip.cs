namespace Vell.Engine;

/// <summary>A keyframe, with its time in seconds. The easing applies between the previous key and this one.</summary>
public readonly record struct ClipKey(float Time, Vector4 Value, Ease Ease = Ease.InOut)
{
    public static implicit operator ClipKey((float Time, float Value) key) => new(key.Time, new(key.Value, 0, 0, 0));
    public static implicit operator ClipKey((float Time, float Value, Ease Ease) key) => new(key.Time, new(key.Value, 0, 0, 0), key.Ease);
    public static implicit operator ClipKey((float Time, Vector2 Value) key) => new(key.Time, new(key.Value, 0, 0));
    public static implicit operator ClipKey((float Time, Vector2 Value, Ease Ease) key) => new(key.Time, new(key.Value, 0, 0), key.Ease);
}

/// <summary>
/// An animation of an object's parts over time. A part's rest pose is the one that it has before it is first animated: positions and
/// rotations are added to it, scales multiply it, and alphas replace it. Parts are named by their path below the animator ("" is its own
/// object); missing parts are skipped. Clips are created once in code and shared.
/// </summary>
public sealed class Clip(float length, bool loops = false)
{
    internal readonly List<ClipTrack> Tracks = [];

    public float Length { get; } = length;
    public bool Loops { get; } = loops;

    public Clip Move(string path, params ClipKey[] keys) => Add(new ClipTrack<Transform>(path, keys,
        static t => t is UIRect rect ? new(rect.AnchoredPosition, 0, 0) : new(t.LocalPosition, 0),
        static (t, rest, value) =>
        {
            var position = rest + value;
            if (t is UIRect rect) rect.AnchoredPosition = new(position.X, position.Y);
            else t.LocalPosition = new(position.X, position.Y, position.Z);
        }, Vector4.Zero));

    /// <summary>Scales the part. Keys with a single value apply to both axes.</summary>
    public Clip Scale(string path, params ClipKey[] keys)
    {
        for (int i = 0; i < keys.Length; i++)
            if (keys[i].Value.Y == 0) keys[i] = keys[i] with { Value = keys[i].Value with { Y = keys[i].Value.X } };
        return Add(new ClipTrack<Transform>(path, keys, static t => new(t.LocalScale, 0),
            static (t, rest, value) => t.LocalScale = new(rest.X * value.X, rest.Y * value.Y, rest.Z), Vector4.One));
    }

    /// <summary>Rotates the part, in degrees counter-clockwise.</summary>
    public Clip Turn(string path, params ClipKey[] keys) => Add(new ClipTrack<Transform>(path, keys,
        static t => new(t.LocalEulerAngles, 0),
        static (t, rest, value) => t.LocalEulerAngles = new(rest.X, rest.Y, rest.Z + value.X), Vector4.Zero));

    /// <summary>Fades a canvas group.</summary>
    public Clip Fade(string path, params ClipKey[] keys) => Add(new ClipTrack<CanvasGroup>(path, keys,
        static group => new(group.Alpha, 0, 0, 0), static (group, _, value) => group.Alpha = value.X, Vector4.One));

    /// <summary>Animates the alpha of a single graphic.</summary>
    public Clip FadeGraphic(string path, params ClipKey[] keys) => Add(new ClipTrack<Graphic>(path, keys,
        static graphic => new(graphic.Color.A, 0, 0, 0), static (graphic, _, value) => graphic.Color = graphic.Color.WithAlpha(value.X), Vector4.One));

    /// <summary>Activates or deactivates the part: it is active while the value is above one half.</summary>
    public Clip Show(string path, params ClipKey[] keys) => Add(new ClipTrack<Transform>(path, keys,
        static t => new(t.Object.IsActive ? 1 : 0, 0, 0, 0), static (t, _, value) => t.Object.SetActive(value.X > .5f), Vector4.One));

    /// <summary>Activates the part for the whole state and its transitions. These blend the values of two states, so the value is far above one half.</summary>
    public Clip ShowThroughout(string path) => Show(path, (0, 1000));

    /// <summary>Animates any number of a component. The delegate must not capture anything, since the clip is shared.</summary>
    public Clip Set<T>(string path, Action<T, float> set, params ClipKey[] keys) where T : class =>
        Add(new ClipTrack<T>(path, keys, static _ => default, (target, _, value) => set(target, value.X), Vector4.Zero, set));

    Clip Add(ClipTrack track)
    {
        Tracks.Add(track);
        return this;
    }
}

abstract class ClipTrack(string path, ClipKey[] keys)
{
    public string Path { get; } = path;

    /// <summary>Binds the track to its part below one animator. Null if there is no such part.</summary>
    public abstract ClipBinding? Bind(Transform root, List<ClipSlot> slots);

    public Vector4 Evaluate(float time)
    {
        if (keys.Length == 0) return default;
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time >= keys[i].Time) continue;
            var (from, to) = (keys[i - 1], keys[i]);
            return from.Value + (to.Value - from.Value) * to.Ease.Apply((time - from.Time) / (to.Time - from.Time));
        }
        return keys[^1].Value;
    }
}

/// <summary>
/// One animated property of one part, shared by all clips of an animator. Stores its rest value and the value that was written last.
/// </summary>
abstract class ClipSlot
{
    public Vector4 LastValue;
    public abstract void Write(Vector4 value);
}

/// <summary>A track that is bound to its slot, with the value from which a transition starts.</summary>
sealed class ClipBinding(ClipTrack track, ClipSlot slot)
{
    public readonly ClipTrack Track = track;
    public readonly ClipSlot Slot = slot;
    public Vector4 BlendFrom;
}

/// <param name="readRest">Reads the part's value in its rest pose, when it is first animated.</param>
/// <param name="write">Applies a key's value to the part. Receives the part, its rest value and the key's value.</param>
/// <param name="initialValue">The key's value from which a transition starts if no clip has animated the property before.</param>
/// <param name="property">Identifies the property, so that tracks of other clips share its slot. If null, <paramref name="write"/> does.</param>
sealed class ClipTrack<T>(string path, ClipKey[] keys, Func<T, Vector4> readRest, Action<T, Vector4, Vector4> write, Vector4 initialValue, Delegate? property = null)
    : ClipTrack(path, keys) where T : class
{
    public override ClipBinding? Bind(Transform root, List<ClipSlot> slots)
    {
        var part = Path.Length == 0 ? root : root.Find(Path);
        if (part?.Object.Get<T>() is not { } target) return null;
        foreach (var candidate in slots)
            if (candidate is Slot existing && existing.Target == target && existing.Property == (property ?? write)) return new(this, existing);
        var slot = new Slot(target, property ?? write, write, readRest(target)) { LastValue = initialValue };
        slots.Add(slot);
        return new(this, slot);
    }

    sealed class Slot(T target, Delegate property, Action<T, Vector4, Vector4> write, Vector4 rest) : ClipSlot
    {
        public readonly T Target = target;
        public readonly Delegate Property = property;

        public override void Write(Vector4 value)
        {
            if (!Target.IsAlive()) return;
            LastValue = value;
            write(Target, rest, value);
        }
    }
}

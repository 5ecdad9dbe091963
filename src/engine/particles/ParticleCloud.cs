namespace Vell.Engine;

/// <summary>The living particles of one emitter, in arrays that are made once.</summary>
public sealed class ParticleCloud
{
    struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Life, Size, Turn, Spin;
    }

    Particle[] particles = [];
    float particlesDue, emittedFor;

    public int Count { get; private set; }
    public bool IsEmitting { get; private set; }

    public void Play(ParticleStyle style, RandomSource random, in Matrix place)
    {
        IsEmitting = true;
        particlesDue = emittedFor = 0;
        Emit(style, random, place, style.Burst);
    }

    /// <summary>No more are born; the living play out.</summary>
    public void Stop() => IsEmitting = false;
    public void Clear() => Count = 0;

    public void Emit(ParticleStyle style, RandomSource random, in Matrix place, int count)
    {
        if (particles.Length < style.Capacity) Array.Resize(ref particles, style.Capacity);
        for (; count > 0 && Count < particles.Length; count--) particles[Count++] = CreateParticle(style, random, place);
    }

    public void Advance(ParticleStyle style, RandomSource random, in Matrix place, float seconds)
    {
        if (seconds <= 0) return;
        float kept = MathF.Max(0, 1 - style.Drag * seconds);
        for (int i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity = particle.Velocity * kept + style.Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
        if (!IsEmitting) return;
        emittedFor += seconds;
        particlesDue += style.Rate * seconds;
        Emit(style, random, place, (int)particlesDue);
        particlesDue -= (int)particlesDue;
        if (style.Duration > 0 && emittedFor >= style.Duration) IsEmitting = false;
    }

    /// <summary>Adds all particles as one mesh.</summary>
    public void Draw(ParticleStyle style, DrawList list, in Matrix place, Color tint)
    {
        if (Count == 0 || style.Sprite is not { } sprite) return;
        list.Add(sprite.Texture, style.Material, Count * 4, Count * 6, out var vertices, out var indices, out int first);
        var plane = style.InWorldSpace ? Matrix.Identity : place;
        // In the world a particle keeps the size that it would have on its object.
        float scale = style.InWorldSpace ? new Vector3(place.M21, place.M22, place.M23).Length() : 1;
        float z = style.InWorldSpace ? place.M43 : 0;
        float shape = sprite.Size.Y > 0 ? sprite.Size.X / sprite.Size.Y : 1;
        for (int i = 0; i < Count; i++)
        {
            ref readonly var particle = ref particles[i];
            float life = particle.Age / particle.Life;
            float size = particle.Size * (style.Growth.From + (style.Growth.To - style.Growth.From) * life) * scale / 2;
            float fade = style.FadeFrom >= 1 ? 0 : MathF.Max(0, (life - style.FadeFrom) / (1 - style.FadeFrom));
            uint color = DrawList.Pack(Color.Lerp(style.StartColor, style.EndColor, fade) * tint);
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            var right = new Vector2(cos, sin) * size * shape;
            var up = new Vector2(-sin, cos) * size;
            var corners = vertices.Slice(i * 4, 4);
            corners[0] = new(At(particle.Position - right - up, z, plane), new(sprite.UvMin.X, sprite.UvMax.Y), color);
            corners[1] = new(At(particle.Position - right + up, z, plane), sprite.UvMin, color);
            corners[2] = new(At(particle.Position + right + up, z, plane), new(sprite.UvMax.X, sprite.UvMin.Y), color);
            corners[3] = new(At(particle.Position + right - up, z, plane), sprite.UvMax, color);
            int corner = first + i * 4, at = i * 6;
            indices[at] = corner; indices[at + 1] = corner + 1; indices[at + 2] = corner + 2;
            indices[at + 3] = corner; indices[at + 4] = corner + 2; indices[at + 5] = corner + 3;
        }
    }

    static Vector3 At(Vector2 point, float z, in Matrix plane) => Vector3.Transform(new Vector3(point, z), plane);

    static Particle CreateParticle(ParticleStyle style, RandomSource random, in Matrix place)
    {
        var start = style.IsRound ? OnDisc(random) * style.Area : new Vector2(random.Range(-1f, 1f), random.Range(-1f, 1f)) * style.Area;
        float angle = style.IsRadial ? MathF.Atan2(start.Y, start.X) : style.Direction.Draw(random) * MathF.PI / 180;
        var velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * style.Speed.Draw(random);
        if (style.InWorldSpace)
        {
            var there = Vector3.Transform(new Vector3(start, 0), place);
            var flight = Vector3.TransformNormal(new Vector3(velocity, 0), place);
            (start, velocity) = (new(there.X, there.Y), new(flight.X, flight.Y));
        }
        return new()
        {
            Position = start,
            Velocity = velocity,
            Life = MathF.Max(.01f, style.Lifetime.Draw(random)),
            Size = style.Size.Draw(random),
            Turn = style.Turn.Draw(random),
            Spin = style.Spin.Draw(random),
        };
    }

    static Vector2 OnDisc(RandomSource random)
    {
        float angle = random.Range(0, 2 * MathF.PI), radius = MathF.Sqrt(random.Value);
        return new(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
    }
}

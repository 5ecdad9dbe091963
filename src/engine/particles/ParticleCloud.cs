/*
 * Simulates the particles of one emitter and draws them as quads. The owner calls Play to begin,
 * Advance with the elapsed time to move, remove and emit particles, and Draw to append them to a
 * draw list; the style, random source and matrix are passed in each time and not kept. The first
 * Count entries of the array are the live ones. World-space particles go through the matrix at
 * birth, others only when drawn, so switching InWorldSpace while particles live would misplace
 * them.
 */
namespace Vell.Engine;

/// <summary>The live particles of one emitter, in an array that is allocated once.</summary>
public sealed class ParticleCloud
{
    struct Particle
    {
        public Vector2 Position, Velocity;

        /// <summary>In seconds.</summary>
        public float Age, Life;
        public float Size;

        /// <summary>The rotation in degrees, and its change per second.</summary>
        public float Turn, Spin;
    }

    /// <summary>
    /// Entries from Count on are leftovers that later particles overwrite. The order isn't kept,
    /// because a dead particle is replaced by the last one.
    /// </summary>
    Particle[] particles = [];

    /// <summary>Grows with the time. Each time that it reaches 1, a particle is emitted.</summary>
    float particlesDue;
    float emissionSeconds;

    public int Count { get; private set; }
    public bool IsEmitting { get; private set; }

    /// <summary>
    /// Particles of an earlier run stay alive and take up room, so the burst can be cut short
    /// unless Clear is called first.
    /// </summary>
    public void Play(ParticleStyle style, RandomSource random, in Matrix toWorld)
    {
        IsEmitting = true;
        particlesDue = emissionSeconds = 0;
        Emit(style, random, toWorld, style.Burst);
    }

    /// <summary>Stops emitting. Live particles finish their life.</summary>
    public void Stop() => IsEmitting = false;
    public void Clear() => Count = 0;

    /// <summary>
    /// Particles that find no room are dropped, not postponed: with 198 live in an array of 200, a
    /// count of 5 adds 2.
    /// </summary>
    public void Emit(ParticleStyle style, RandomSource random, in Matrix toWorld, int count)
    {
        if (particles.Length < style.Capacity) Array.Resize(ref particles, style.Capacity);
        for (; count > 0 && Count < particles.Length; count--) particles[Count++] = CreateParticle(style, random, toWorld);
    }

    public void Advance(ParticleStyle style, RandomSource random, in Matrix toWorld, float seconds)
    {
        if (seconds <= 0) return;
        // Without the lower limit, a long step would reverse the flight: a drag of 4 over .5
        // seconds would give -1.
        float speedFactor = MathF.Max(0, 1 - style.Drag * seconds);
        // Runs backwards because a dead particle's place is filled with the last live one, which
        // has then already been advanced in this step. Forwards, that one would be skipped.
        for (int i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--Count];
                continue;
            }
            particle.Velocity = particle.Velocity * speedFactor + style.Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
        // Checked only after the loop, so that live particles move on after Stop. New ones are
        // added below and therefore start with age 0.
        if (!IsEmitting) return;
        emissionSeconds += seconds;
        particlesDue += style.Rate * seconds;
        Emit(style, random, toWorld, (int)particlesDue);
        // Keeps the fraction for the next step: a rate of 10 over .25 seconds makes 2.5 due, so 2
        // are emitted and .5 remains.
        particlesDue -= (int)particlesDue;
        if (style.Duration > 0 && emissionSeconds >= style.Duration) IsEmitting = false;
    }

    /// <summary>Adds all particles as one mesh.</summary>
    public void Draw(ParticleStyle style, DrawList list, in Matrix toWorld, Color tint)
    {
        if (Count == 0 || style.Sprite is not { } sprite) return;
        list.Add(sprite.Texture, style.Material, Count * 4, Count * 6, out var vertices, out var indices, out int first);
        var plane = style.InWorldSpace ? Matrix.Identity : toWorld;
        // In world space, a particle has the same size and depth as it would have on its object.
        float scale = style.InWorldSpace ? new Vector3(toWorld.M21, toWorld.M22, toWorld.M23).Length() : 1;
        float z = style.InWorldSpace ? toWorld.M43 : 0;
        float aspect = sprite.Size.Y > 0 ? sprite.Size.X / sprite.Size.Y : 1;
        for (int i = 0; i < Count; i++)
        {
            ref readonly var particle = ref particles[i];
            // Stays below 1, since Advance removes a particle as soon as its age reaches its life.
            float progress = particle.Age / particle.Life;
            float size = particle.Size * (style.Growth.From + (style.Growth.To - style.Growth.From) * progress) * scale / 2;
            // The first case avoids a division by zero. With FadeFrom at .5, a progress of .75
            // gives .5, and anything up to .5 gives 0.
            float fade = style.FadeFrom >= 1 ? 0 : MathF.Max(0, (progress - style.FadeFrom) / (1 - style.FadeFrom));
            uint color = DrawList.Pack(Color.Lerp(style.StartColor, style.EndColor, fade) * tint);
            var (sin, cos) = MathF.SinCos(particle.Turn * MathF.PI / 180);
            var right = new Vector2(cos, sin) * size * aspect;
            var up = new Vector2(-sin, cos) * size;
            var corners = vertices.Slice(i * 4, 4);
            corners[0] = new(ToWorld(particle.Position - right - up, z, plane), new(sprite.UvMin.X, sprite.UvMax.Y), color);
            corners[1] = new(ToWorld(particle.Position - right + up, z, plane), sprite.UvMin, color);
            corners[2] = new(ToWorld(particle.Position + right + up, z, plane), new(sprite.UvMax.X, sprite.UvMin.Y), color);
            corners[3] = new(ToWorld(particle.Position + right - up, z, plane), sprite.UvMax, color);
            // Two triangles share the quad's four corners. The third particle (i = 2) uses
            // vertices first + 8 to first + 11 and indices 12 to 17.
            int corner = first + i * 4, firstIndex = i * 6;
            indices[firstIndex] = corner; indices[firstIndex + 1] = corner + 1; indices[firstIndex + 2] = corner + 2;
            indices[firstIndex + 3] = corner; indices[firstIndex + 4] = corner + 2; indices[firstIndex + 5] = corner + 3;
        }
    }

    static Vector3 ToWorld(Vector2 point, float z, in Matrix plane) => Vector3.Transform(new Vector3(point, z), plane);

    static Particle CreateParticle(ParticleStyle style, RandomSource random, in Matrix toWorld)
    {
        var start = style.IsRound ? OnDisc(random) * style.Area : new Vector2(random.Range(-1f, 1f), random.Range(-1f, 1f)) * style.Area;
        // Radial flight follows the line from the centre to the start, so a negative speed leads
        // inwards. A start exactly at the centre gives angle 0.
        float angle = style.IsRadial ? MathF.Atan2(start.Y, start.X) : style.Direction.Pick(random) * MathF.PI / 180;
        var velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * style.Speed.Pick(random);
        if (style.InWorldSpace)
        {
            var worldStart = Vector3.Transform(new Vector3(start, 0), toWorld);
            // TransformNormal leaves out the translation, which must not add to a velocity.
            var worldVelocity = Vector3.TransformNormal(new Vector3(velocity, 0), toWorld);
            (start, velocity) = (new(worldStart.X, worldStart.Y), new(worldVelocity.X, worldVelocity.Y));
        }
        return new()
        {
            Position = start,
            Velocity = velocity,
            Life = MathF.Max(.01f, style.Lifetime.Pick(random)),
            Size = style.Size.Pick(random),
            Turn = style.Turn.Pick(random),
            Spin = style.Spin.Pick(random),
        };
    }

    static Vector2 OnDisc(RandomSource random)
    {
        // The square root spreads the points evenly over the disc: a quarter of the area lies
        // within radius .5, and a value of .25 gives just that radius.
        float angle = random.Range(0, 2 * MathF.PI), radius = MathF.Sqrt(random.Value);
        return new(MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
    }
}

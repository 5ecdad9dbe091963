namespace Vell.Engine;

/// <summary>A range from which each particle gets a random value of its own.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);
    public static implicit operator Between((float From, float To) ends) => new(ends.From, ends.To);

    internal float Pick(RandomSource random) => From == To ? From : random.Range(From, To);
}

/// <summary>The look and motion of a kind of particle. Lengths are in units of the object that emits them.</summary>
public sealed class ParticleStyle
{
    [Authored] public Sprite? Sprite;
    [Authored] public Material Material = Material.Default;

    /// <summary>Particles a second while emitting.</summary>
    [Authored] public float Rate = 10;

    /// <summary>Particles that are emitted at once, each time that the emission begins.</summary>
    [Authored] public int Burst;

    /// <summary>The duration of the emission in seconds; 0 continues until it is stopped.</summary>
    [Authored] public float Duration;

    /// <summary>In seconds.</summary>
    [Authored] public Between Lifetime = 1;

    /// <summary>The distance per second at birth.</summary>
    [Authored] public Between Speed = 100;

    /// <summary>The direction of flight in degrees from the object's x axis, counter-clockwise.</summary>
    [Authored] public Between Direction = (0, 360);
    [Authored] public Between Size = 32;

    /// <summary>The size at birth and at the end of life, as factors of <see cref="Size"/>. Not a random range.</summary>
    [Authored] public Between Growth = (1, 0);

    /// <summary>The rotation at birth, in degrees.</summary>
    [Authored] public Between Turn = 0;

    /// <summary>The change of the rotation, in degrees per second.</summary>
    [Authored] public Between Spin = 0;

    /// <summary>The acceleration, per second squared. In world units if <see cref="InWorldSpace"/> is true.</summary>
    [Authored] public Vector2 Gravity;

    /// <summary>How fast a particle loses its speed: at 1, about a third of it is left after a second.</summary>
    [Authored] public float Drag;

    /// <summary>Half the size of the box in which particles are born, or of an ellipse if <see cref="IsRound"/> is true.</summary>
    [Authored] public Vector2 Area;
    [Authored] public bool IsRound;

    /// <summary>Whether particles fly away from the centre, or towards it at a negative speed, instead of in <see cref="Direction"/>.</summary>
    [Authored] public bool IsRadial;
    [Authored] public Color StartColor = Color.White;
    [Authored] public Color EndColor = Color.White.WithAlpha(0);

    /// <summary>The fraction of life after which the colour begins to change.</summary>
    [Authored] public float FadeFrom;

    /// <summary>Whether particles stay where they are in the world when the object moves.</summary>
    [Authored] public bool InWorldSpace = true;

    /// <summary>The greatest number of live particles. While it is reached, no more are emitted.</summary>
    [Authored] public int Capacity = 200;
}

namespace Vell.Engine;

/// <summary>Two ends between which each particle draws its own value.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float value) => new(value, value);
    public static implicit operator Between((float From, float To) ends) => new(ends.From, ends.To);

    internal float Draw(RandomSource random) => From == To ? From : random.Range(From, To);
}

/// <summary>What a kind of particle looks like and how it flies. Lengths are in units of the object that carries it.</summary>
public sealed class ParticleStyle
{
    [Authored] public Sprite? Sprite;
    [Authored] public Material Material = Material.Default;

    /// <summary>Particles a second while emitting.</summary>
    [Authored] public float Rate = 10;

    /// <summary>Particles at once, each time the emission begins.</summary>
    [Authored] public int Burst;

    /// <summary>Seconds of emission; 0: until it is stopped.</summary>
    [Authored] public float Duration;
    [Authored] public Between Lifetime = 1;
    [Authored] public Between Speed = 100;

    /// <summary>Degrees from the object's x axis, counter-clockwise.</summary>
    [Authored] public Between Direction = (0, 360);
    [Authored] public Between Size = 32;

    /// <summary>Size at birth and at the end of life, as parts of <see cref="Size"/>.</summary>
    [Authored] public Between Growth = (1, 0);
    [Authored] public Between Turn = 0;

    /// <summary>Degrees a second.</summary>
    [Authored] public Between Spin = 0;
    [Authored] public Vector2 Gravity;

    /// <summary>How fast a particle loses its speed: at 1, a third of it is left after a second.</summary>
    [Authored] public float Drag;

    /// <summary>Half the size of the box in which particles are born; a circle when <see cref="IsRound"/>.</summary>
    [Authored] public Vector2 Area;
    [Authored] public bool IsRound;

    /// <summary>Particles fly away from the middle, or to it at a negative speed, instead of into a direction.</summary>
    [Authored] public bool IsRadial;
    [Authored] public Color StartColor = Color.White;
    [Authored] public Color EndColor = Color.White.WithAlpha(0);

    /// <summary>The part of life after which the colour begins to change.</summary>
    [Authored] public float FadeFrom;

    /// <summary>Particles stay where they are in the world when the object moves.</summary>
    [Authored] public bool InWorldSpace = true;
    [Authored] public int Capacity = 200;
}

using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>Multiplies one property of a whole piece of art until the lens is finished. Created only by an <see cref="ArtFader"/>.</summary>
public abstract class FaderLens : Lens
{
    internal ArtFader Fader = null!;

    public string PropertyId { get; internal set; } = ArtFader.ColorId;

    internal abstract Vector4 Factor { get; }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Fader.SetDirty();
    }
}

/// <summary>Starts with opacity 0, so the art is invisible until a value is set.</summary>
public class FaderOpacityLens : FaderLens
{
    float opacity;

    public float Opacity { get => opacity; set => Set(ref opacity, value); }
    internal override Vector4 Factor => new(1, 1, 1, opacity);
}

public class FaderColorLens : FaderLens
{
    Color color = Color.White;

    public Color Color { get => color; set => Set(ref color, value); }
    internal override Vector4 Factor => new(color.R, color.G, color.B, color.A);
}

/// <summary>Starts with a zero vector, so the property is zero until a value is set.</summary>
public class FaderVectorLens : FaderLens
{
    Vector4 vector;

    public Vector4 Vector { get => vector; set => Set(ref vector, value); }
    internal override Vector4 Factor => vector;
}

public class FaderNumberLens : FaderLens
{
    float number = 1;

    public float Number { get => number; set => Set(ref number, value); }
    internal override Vector4 Factor => new(number);
}

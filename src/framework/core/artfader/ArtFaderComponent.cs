using Kestra.Vantrel.Util.Lenses;

namespace Kestra.Vantrel.ArtFader;

/// <summary>Changes its piece of art while the component is enabled, through a lens of the art's fader.</summary>
public abstract class ArtFaderComponent<TLens> : VantrelInitializableBehaviour, IArtFaderComponent where TLens : class, ILens
{
    ArtFader? fader;
    TLens? lens;

    public ArtFader? ArtFader
    {
        get => fader;
        set
        {
            if (fader == value) return;
            fader = value;
            RecreateLens();
        }
    }

    protected TLens? CurrentLens => lens;

    protected abstract TLens Request(ArtFader fader);

    protected void RecreateLens()
    {
        if (!IsInitialized || !IsActiveAndEnabled || !fader.IsAlive()) return;
        LensUtilities.FlushLens(ref lens);
        lens = Request(fader);
    }

    protected override void InitializedThenEnabled() => RecreateLens();
    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);
}

/// <summary>A component that fades its piece of art with a <see cref="FaderOpacityLens"/>.</summary>
public class ArtFaderOpacityLens : ArtFaderComponent<FaderOpacityLens>
{
    [Authored] float opacity = 1;

    public float LensOpacity
    {
        get => opacity;
        set
        {
            opacity = value;
            if (CurrentLens != null) CurrentLens.Opacity = value;
        }
    }

    protected override FaderOpacityLens Request(ArtFader fader)
    {
        var lens = fader.RequestOpacityLens();
        lens.Opacity = opacity;
        return lens;
    }
}

/// <summary>A component that tints its piece of art with a <see cref="FaderColorLens"/>.</summary>
public class ArtFaderColorLens : ArtFaderComponent<FaderColorLens>
{
    [Authored] Color color = Color.White;
    [Authored] string propertyId = ArtFader.ColorId;

    public Color LensColor
    {
        get => color;
        set
        {
            color = value;
            if (CurrentLens != null) CurrentLens.Color = value;
        }
    }

    public string PropertyId
    {
        get => propertyId;
        set
        {
            if (propertyId == value) return;
            propertyId = value;
            RecreateLens();
        }
    }

    protected override FaderColorLens Request(ArtFader fader)
    {
        var lens = fader.RequestColorLens(propertyId);
        lens.Color = color;
        return lens;
    }
}

/// <summary>A component that multiplies a numeric parameter in the materials of its piece of art, with a <see cref="FaderNumberLens"/>.</summary>
public class ArtFaderNumberLens : ArtFaderComponent<FaderNumberLens>
{
    [Authored] float number = 1;
    [Authored] string propertyId = "";

    public float LensNumber
    {
        get => number;
        set
        {
            number = value;
            if (CurrentLens != null) CurrentLens.Number = value;
        }
    }

    public string PropertyId
    {
        get => propertyId;
        set
        {
            if (propertyId == value) return;
            propertyId = value;
            RecreateLens();
        }
    }

    protected override FaderNumberLens Request(ArtFader fader)
    {
        var lens = fader.RequestNumberLens(propertyId);
        lens.Number = number;
        return lens;
    }
}

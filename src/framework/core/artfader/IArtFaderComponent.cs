namespace Kestra.Vantrel.ArtFader;

/// <summary>A component that works with the fader of its piece of art.</summary>
public interface IArtFaderComponent
{
    ArtFader? ArtFader { get; set; }
}

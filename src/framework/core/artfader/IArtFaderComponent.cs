namespace Kestra.Vantrel.ArtFader;

/// <summary>Takes part in the fader of its piece of art.</summary>
public interface IArtFaderComponent
{
    ArtFader? ArtFader { get; set; }
}

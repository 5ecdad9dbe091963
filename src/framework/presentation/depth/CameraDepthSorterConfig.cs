namespace Kestra.Vantrel;

/// <summary>The data of a lens of <see cref="CameraDepthSorter"/>, which reserves a place in a layer.</summary>
/// <param name="CountsAsLayerable">Whether canvases that come to the front move above this place.</param>
public readonly record struct CameraDepthSorterConfig(int Layer, ICameraDepthSorterComponent? DepthComponent, bool CountsAsLayerable);

namespace Kestra.Vantrel;

/// <summary>The data of a lens of <see cref="CameraDepthSorter"/>. A canvas that comes to the front moves above all layers that count as layerable.</summary>
public readonly record struct CameraDepthSorterConfig(int Layer, ICameraDepthSorterComponent? DepthComponent, bool CountsAsLayerable);

namespace Kestra.Vantrel;

/// <summary>What a depth lens asks for. A layerable layer is one that "above everything" has to be above of.</summary>
public readonly record struct CameraDepthSorterConfig(int Layer, ICameraDepthSorterComponent? DepthComponent, bool CountsAsLayerable);

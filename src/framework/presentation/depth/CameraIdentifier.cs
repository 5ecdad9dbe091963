namespace Kestra.Vantrel;

/// <summary>A name for a camera that templates can refer to.</summary>
public sealed class CameraIdentifier : Asset;

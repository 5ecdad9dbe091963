namespace Kestra.Vantrel.CameraTools;

/// <summary>Provides a camera target. It is queried every frame, so that the target can move.</summary>
public interface ICameraTargetInfoSource
{
    CameraTargetInfo TargetInfo { get; }
}

/// <summary>A target that doesn't move unless it is set.</summary>
public sealed class CameraTargetInfoSource : ICameraTargetInfoSource
{
    public CameraTargetInfo TargetInfo { get; set; }
}

namespace Kestra.Vantrel.CameraTools;

/// <summary>Is asked anew in every frame, so that a target may move.</summary>
public interface ICameraTargetInfoSource
{
    CameraTargetInfo TargetInfo { get; }
}

/// <summary>A target that stays where it is put.</summary>
public sealed class CameraTargetInfoSource : ICameraTargetInfoSource
{
    public CameraTargetInfo TargetInfo { get; set; }
}

namespace Kestra.Vantrel.CameraTools;

public interface ICameraHandlerSource
{
    /// <summary>Null if there is currently no camera.</summary>
    CameraHandler? CameraHandler { get; }
}

/// <summary>Provides a handler that is set by other code.</summary>
public sealed class CameraSource : ICameraHandlerSource
{
    public CameraHandler? CameraHandler { get; set; }
}

/// <summary>Provides the handler of the current main camera. If the camera doesn't have one, it is added.</summary>
public sealed class MainCameraSource(Instantiator instantiator) : ICameraHandlerSource
{
    public CameraHandler? CameraHandler => HandlerOf(Camera.Main, instantiator);

    public static CameraHandler? HandlerOf(Camera? camera, Instantiator instantiator)
    {
        if (!camera.IsAlive()) return null;
        return camera.Get<CameraHandler>() is { } existing && existing.IsAlive() ? existing : instantiator.AddComponent<CameraHandler>(camera.Object);
    }
}

namespace Kestra.Vantrel.CameraTools;

public interface ICameraHandlerSource
{
    /// <summary>Null: there is no camera now.</summary>
    CameraHandler? CameraHandler { get; }
}

/// <summary>Holds the handler that somebody put there.</summary>
public sealed class CameraSource : ICameraHandlerSource
{
    public CameraHandler? CameraHandler { get; set; }
}

/// <summary>The handler of whatever is the main camera when asked; a camera without one gets it then.</summary>
public sealed class MainCameraSource(Instantiator instantiator) : ICameraHandlerSource
{
    public CameraHandler? CameraHandler => HandlerOf(Camera.Main, instantiator);

    public static CameraHandler? HandlerOf(Camera? camera, Instantiator instantiator)
    {
        if (!camera.IsAlive()) return null;
        return camera.Get<CameraHandler>() is { } existing && existing.IsAlive() ? existing : instantiator.AddComponent<CameraHandler>(camera.Object);
    }
}

namespace Vell.Game.Battle;

/// <summary>Selects which of the battle's virtual cameras is active.</summary>
public sealed class VellCombatCameraManager : VantrelInitializableBehaviour
{
    public enum CameraType
    {
        Intro,
        Combat,
        Outro,
    }

    /// <summary>Where the outro's camera shows its targets, as a share of the screen's width.</summary>
    const float OutroScreenX = .49f;

    [Authored] public VirtualCamera cameraIntro = null!;
    [Authored] public VirtualCamera cameraCombat = null!;
    [Authored] public VirtualCamera cameraOutro = null!;
    [Authored] public ParticleSystem? cameraEffect;
    VirtualCamera[] allCameras = [];

    public void SetCamera(CameraType cameraType)
    {
        Initialize();
        foreach (var camera in allCameras) camera.Priority = 0;
        if (cameraType is < CameraType.Intro or > CameraType.Outro) throw new ArgumentOutOfRangeException(nameof(cameraType), cameraType, null);
        allCameras[(int)cameraType].Priority = 1;
        if (cameraType == CameraType.Outro && cameraOutro.Framing is { } framing) framing.ScreenX = OutroScreenX;
    }

    /// <summary>Returns how the camera frames its targets. Null if it has none, or if there is no such camera.</summary>
    public CameraFraming? GetFramingComponent(CameraType cameraType)
    {
        Initialize();
        return (int)cameraType >= 0 && (int)cameraType < allCameras.Length ? allCameras[(int)cameraType].Framing : null;
    }

    public void TriggerEffect()
    {
        if (cameraEffect.IsAlive()) cameraEffect.Play();
    }

    protected override void Initialized()
    {
        allCameras = [cameraIntro, cameraCombat, cameraOutro];
        SetCamera(CameraType.Intro);
    }
}

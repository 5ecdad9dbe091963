using Kestra.Vantrel.Util;

namespace Vell.Game.BattleUi;

/// <summary>Makes the camera of the battlefield fill the part of the screen that the board leaves free.</summary>
/// <remarks>Runs before the camera is positioned, which depends on the shape of this part.</remarks>
[CallbackOrder(Late = 200)]
public sealed class CombatViewportAdjuster : VantrelInitializableBehaviour
{
    [Inject] readonly TileBackingUI backingUi = null!;
    [Inject] readonly MatchCameraProvider cameraProvider = null!;
    readonly DiscernibleStruct<Vector2> cameraSize = new();

    /// <summary>In pixels of the screen.</summary>
    public IDiscernibleValue<Vector2> CombatCameraSize
    {
        get
        {
            Initialize();
            return cameraSize;
        }
    }

    public void UpdateState()
    {
        var camera = cameraProvider.CombatCamera;
        var area = backingUi.NormalizedBattleArea;
        if (camera.Viewport != area) camera.Viewport = area;
        cameraSize.UpdateValue(camera.PixelSize);
    }

    protected override void Initialized() => UpdateState();
    protected override void LateFrame() => UpdateState();
}

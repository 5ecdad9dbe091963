namespace Vell.Game.Battle;

/// <summary>Grows a sky upwards where the screen shows more of it than was drawn.</summary>
public sealed class TallSky : Component
{
    /// <summary>A little beyond the edges, for when the camera shakes.</summary>
    const float Spare = 1.02f;

    [Authored] internal float drawnHeight;
    [InjectOptional] readonly StageCamera? stageCamera;
    Vector3 place, size;

    protected override void Start() => (place, size) = (Transform.LocalPosition, Transform.LocalScale);

    protected override void LateFrame()
    {
        if (stageCamera?.Get<Camera>() is not { Aspect: > 0 } camera) return;
        float growth = MathF.Max(1, StageView.Width / camera.Aspect / drawnHeight) * Spare;
        if (size.X * growth == Transform.LocalScale.X) return;
        Transform.LocalScale = size with { X = size.X * growth, Y = size.Y * growth };
        // It stands on its lower edge.
        Transform.LocalPosition = place with { Y = place.Y + (growth - 1) * drawnHeight / 2 * size.Y };
    }
}

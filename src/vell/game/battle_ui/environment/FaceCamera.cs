namespace Vell.Game.BattleUi;

/// <summary>Turns its object towards the camera of the battlefield, and keeps the children a little closer to the camera.</summary>
/// <remarks>Runs after the camera has moved.</remarks>
[CallbackOrder(Late = 500)]
public sealed class FaceCamera : Component
{
    [Authored] public float ChildrenOffsetDistance;

    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    protected override void Created() => UpdateRotation();
    protected override void LateFrame() => UpdateRotation();

    void UpdateRotation()
    {
        var camera = cameraProvider.CombatCamera;
        var direction = Vector3.Normalize(camera.Transform.Position - Transform.Position);
        Transform.Rotation = camera.IsOrthographic ? camera.Transform.Rotation * Angles.FromEuler(new(0, 180, 0)) : LookAlong(direction, camera.Transform.Up);
        var localDirection = Vector3.Transform(direction, Quaternion.Conjugate(Transform.Rotation));
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].LocalPosition = localDirection * ChildrenOffsetDistance;
    }

    /// <summary>Like <see cref="Angles.LookAlong"/>, but keeps the given direction up instead of the world's.</summary>
    static Quaternion LookAlong(Vector3 direction, Vector3 up)
    {
        var worldUpRotation = Angles.LookAlong(direction);
        var perpendicularUp = up - direction * Vector3.Dot(up, direction);
        return Angles.FromTo(Vector3.Transform(Vector3.UnitY, worldUpRotation), Vector3.Normalize(perpendicularUp)) * worldUpRotation;
    }
}

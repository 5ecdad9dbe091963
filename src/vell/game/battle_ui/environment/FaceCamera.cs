namespace Vell.Game.BattleUi;

/// <summary>Turns its object to the camera that films the fighters, and keeps the children a little nearer to it.</summary>
[CallbackOrder(Late = 500)]
public sealed class FaceCamera : Component
{
    [Authored] public float ChildrenOffsetDistance;

    [Inject] readonly MatchCameraProvider cameraProvider = null!;

    protected override void Created() => Turn();
    protected override void LateFrame() => Turn();

    void Turn()
    {
        var camera = cameraProvider.CombatCamera;
        var way = Vector3.Normalize(camera.Transform.Position - Transform.Position);
        Transform.Rotation = camera.IsOrthographic ? camera.Transform.Rotation * Angles.FromEuler(new(0, 180, 0)) : LookAlong(way, camera.Transform.Up);
        var local = Vector3.Transform(way, Quaternion.Conjugate(Transform.Rotation));
        for (int i = 0; i < Transform.ChildCount; i++) Transform[i].LocalPosition = local * ChildrenOffsetDistance;
    }

    static Quaternion LookAlong(Vector3 way, Vector3 up)
    {
        var upright = Angles.LookAlong(way);
        var across = up - way * Vector3.Dot(up, way);
        return Angles.FromTo(Vector3.Transform(Vector3.UnitY, upright), Vector3.Normalize(across)) * upright;
    }
}

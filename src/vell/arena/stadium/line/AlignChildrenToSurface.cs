namespace Vell.Arena;

/// <summary>Keeps its child objects on the ground, wherever it moves.</summary>
[CallbackOrder(Late = 20)]
public sealed class AlignChildrenToSurface : Component
{
    [Inject] readonly StadiumFloor floor = null!;

    protected override void LateFrame()
    {
        floor.TryAlignToSurface(Transform.Position, Transform.Rotation, out var position, out var rotation);
        for (int i = Transform.ChildCount - 1; i >= 0; i--) (Transform[i].Position, Transform[i].Rotation) = (position, rotation);
    }
}

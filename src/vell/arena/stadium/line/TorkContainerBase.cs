using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Arena;

/// <summary>Carries an alien in a view without a battle line. The alien moves freely, but not below the ground.</summary>
[CallbackOrder(Late = 20)]
public abstract class TorkContainerBase : Component, IBoutViewLifetimeListener
{
    /// <summary>Multiplies the liveliness of the alien while it is carried here.</summary>
    [Authored] public float RotationRateMultiplier = 1;

    /// <summary>Degrees that are added to the alien's sway.</summary>
    [Authored] public float ExtraWobbleDegrees;

    /// <summary>Whether to stop the alien's spin.</summary>
    [Authored] public bool OverrideTorkSpin;

    [Inject] readonly StadiumFloor floor = null!;

    readonly DiscernibleClass<TorkAnimationRig> rig = new();
    IDestructibleLens? groundLens;
    IMutableDestructibleLens<float>? rotationRateLens, wobbleDegreesLens;
    ITorkRotationLens? torkAngleLens;

    /// <summary>Null while no bout is shown.</summary>
    public IDiscernibleValue<TorkAnimationRig> CurrentRig => rig;

    public void BoutViewActivating(IBoutViewInfo info) => rig.UpdateValue(GetRig(info));

    public void BoutViewDeactivated(IBoutViewInfo info)
    {
        rig.UpdateValue(null);
        LensUtilities.FlushLens(ref groundLens);
        LensUtilities.FlushLens(ref rotationRateLens);
        LensUtilities.FlushLens(ref wobbleDegreesLens);
        LensUtilities.FlushLens(ref torkAngleLens);
    }

    protected abstract TorkAnimationRig GetRig(IBoutViewInfo info);

    protected override void LateFrame()
    {
        var carriedRig = rig.Current.IfAlive();
        if (floor.TryAlignToSurface(Transform.Position, Transform.Rotation, out var position, out var rotation))
        {
            groundLens ??= carriedRig?.CreateGroundTrailLens();
            // A container that is tilted keeps its tilt on the ground.
            rotation = Angles.FromTo(Vector3.UnitY, Transform.Up) * rotation;
        }
        else LensUtilities.FlushLens(ref groundLens);
        for (int i = Transform.ChildCount - 1; i >= 0; i--) (Transform[i].Position, Transform[i].Rotation) = (position, rotation);

        UpdateLens(ref rotationRateLens, RotationRateMultiplier != 1 ? carriedRig : null, RotationRateMultiplier, static rig => rig.CreateRotationRateLens());
        UpdateLens(ref wobbleDegreesLens, ExtraWobbleDegrees != 0 ? carriedRig : null, ExtraWobbleDegrees, static rig => rig.CreateWobbleDegreesLens());
        UpdateLens(ref torkAngleLens, OverrideTorkSpin ? carriedRig : null, 0, static rig => rig.CreateRotationAngleLens(priority: 0));
    }

    static void UpdateLens<T>(ref T? lens, TorkAnimationRig? rig, float value, Func<TorkAnimationRig, T> create) where T : class, IMutableDestructibleLens<float>
    {
        if (rig == null) LensUtilities.FlushLens(ref lens);
        else (lens ??= create(rig)).SetData(value);
    }
}

public sealed class LeftTorkContainer : TorkContainerBase, ILeftTorkParent
{
    Transform ILeftTorkParent.LeftTorkContainer => Transform;

    protected override TorkAnimationRig GetRig(IBoutViewInfo info) => info.LeftTork;
}

public sealed class RightTorkContainer : TorkContainerBase, IRightTorkParent
{
    Transform IRightTorkParent.RightTorkContainer => Transform;

    protected override TorkAnimationRig GetRig(IBoutViewInfo info) => info.RightTork;
}

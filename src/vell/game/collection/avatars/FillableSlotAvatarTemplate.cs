using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>
/// Shows an object with depth, such as a crystal, in a rectangle of the UI: places it in front of the rectangle, scales it to fit, and turns it
/// towards the player.
/// </summary>
public sealed class FillableSlotAvatarTemplate : VantrelInitializableBehaviour, IFillableSlotAvatar, ICameraDepthSorterComponent
{
    internal const string Template = "Prefabs/UI/FillableSlotAvatarPrefab";

    [Authored] public Transform OffsetHandle = null!;
    [Authored] public Transform AutomaticScaleHandle = null!;
    [Authored] public Transform ScaleHandle = null!;
    [Authored] public Transform RotationHandle = null!;
    [Authored] public Transform AvatarParent = null!;

    /// <summary>Multiplies the depth that is reserved for the object.</summary>
    [Authored] public float depthMutiplier = 1;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly ResourcesService resourcesService = null!;

    readonly DiscernibleClass<SceneObject> comp = new(null);
    Routine? asyncLoadTemplate;
    ILocator<SceneObject>? assetLocator;
    CameraDepthSorterCanvas? depthHandler;

    /// <summary>Keeps the object registered with the depth handler.</summary>
    ILens? depthLens;
    UIRect? parentRect;

    public bool FullyLoaded { get; private set; }

    /// <summary>The shown object. Null until it has been loaded, and if it wasn't found.</summary>
    public IDiscernibleValue<SceneObject> Comp => comp;

    public void Configure(ILocator<SceneObject> locator, UIRect parent)
    {
        (assetLocator, parentRect, FullyLoaded) = (locator, parent, false);
        Transform.SetParent(parent, keepWorldPlace: false);
        Transform.LocalScale = Vector3.One;
        (Transform as UIRect)?.FillParentContainer();
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    public void SetScale(float scale) => ScaleHandle.LocalScale = new(scale);
    public void SetRotation(Vector3 degrees) => RotationHandle.LocalEulerAngles = degrees;

    public void SetOffset(Vector3 offset)
    {
        OffsetHandle.LocalPosition = new(offset.X, offset.Y, 0);
        // Within the rotation, unlike X and Y: the object turns around a point at this distance.
        AvatarParent.LocalPosition = new(0, 0, offset.Z);
    }

    public void ReturnToPool()
    {
        if (asyncLoadTemplate is { IsRunning: true }) StopRoutine(asyncLoadTemplate);
        else if (AvatarParent.ChildCount > 0)
        {
            var avatar = AvatarParent[0];
            avatar.SetParent(null);
            avatar.Object.GameplayDestroy();
        }
        (asyncLoadTemplate, assetLocator, parentRect) = (null, null, null);
        comp.UpdateValue(null);
        resourcesService.RequestUnloadUnusedAsset();
        LensUtilities.FlushLens(ref depthLens);
        pool.Release(this);
    }

    public void OnDepthRecalculated(in CameraDepthLayerInfo info, out float newSizeInLayer) => newSizeInLayer = UpdateDepth();

    protected override void InitializedThenEnabled()
    {
        if (AvatarParent.ChildCount == 0 && asyncLoadTemplate is not { IsRunning: true } && assetLocator != null)
            StartRoutine(ref asyncLoadTemplate, AsynSetupLoot());
    }

    protected override void LateFrame()
    {
        if (depthLens == null && depthHandler.IsAlive()) depthLens = depthHandler.RequestLens(this);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref depthLens);

    /// <summary>Loads the object, which needn't be a crystal.</summary>
    IEnumerator AsynSetupLoot()
    {
        var request = assetLocator!.LocateAsset();
        while (request.IsPending()) yield return null;
        FullyLoaded = true;
        if (request.Result is not { Result: { } loadedObject } result) yield break;
        var avatar = result.IsAsset ? instantiator.Copy(loadedObject, AvatarParent) : loadedObject;
        if (!result.IsAsset) avatar.Transform.SetParent(AvatarParent, keepWorldPlace: false);
        avatar.SetLayer(Layers.UI, includeChildren: true);
        (avatar.Transform.LocalScale, avatar.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        comp.UpdateValue(avatar);
    }

    /// <summary>Positions, scales and turns the object, and returns how much depth it needs.</summary>
    float UpdateDepth()
    {
        if (!parentRect.IsAlive()) return 0;
        float side = Math.Min(parentRect.Rect.Width, parentRect.Rect.Height), depth = 0;
        var rotation = Quaternion.Identity;
        if (parentRect.Object.GetInParents<Canvas>()?.RenderCamera is { } camera)
        {
            var space = Transform.Parent!;
            var viewDirection = camera.IsOrthographic ? DirectionIn(space, camera.Transform.Forward) : GetViewDirection(camera, space, out rotation);
            float distance = space.ToLocal(camera.Transform.Position).Length();
            float halfSide = side / 2;
            // An object looks larger in front of the rectangle than in its plane. At this scale, it still fits.
            float halfScale = MathF.Abs(halfSide * 2 + distance) < .00001f ? 0 : halfSide * distance / (halfSide * 2 + distance), scale = halfScale * 2;
            // Half the diagonal of a square with this scale as its side: the object doesn't touch the rectangle, whichever way it turns.
            float towardsCamera = MathF.Sqrt(halfScale * scale);
            depth = depthMutiplier * 2 * towardsCamera * Transform.LossyScale.X;
            if (halfSide <= 0 && distance <= 0) scale = 0;
            Transform.LocalPosition = halfSide > 0 || distance > 0 ? -viewDirection * towardsCamera : Vector3.Zero;
            AutomaticScaleHandle.LocalScale = new(scale);
        }
        Transform.LocalRotation = rotation;
        return depth;
    }

    /// <summary>Returns the line of sight, and the rotation with which the player sees the object upright and from the front.</summary>
    Vector3 GetViewDirection(Camera camera, Transform space, out Quaternion rotation)
    {
        var viewDirection = Vector3.Normalize(space.ToLocal(Transform.Position) - space.ToLocal(camera.Transform.Position));
        var right = Vector3.Normalize(Vector3.Cross(DirectionIn(space, camera.Transform.Up), viewDirection));
        var up = Vector3.Cross(viewDirection, right);
        var lookRotation = Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, viewDirection.X, viewDirection.Y, viewDirection.Z, 0, 0, 0, 0, 1));
        // The length 5 is arbitrary: only the direction on the screen counts.
        var screenRight = camera.WorldToScreen(space.ToWorld(Transform.LocalPosition + right * 5)) - camera.WorldToScreen(Transform.Position);
        rotation = lookRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Atan2(screenRight.Y, screenRight.X));
        return viewDirection;
    }

    static Vector3 DirectionIn(Transform space, Vector3 direction) =>
        Vector3.Normalize(Vector3.Transform(direction, Quaternion.Conjugate(space.Rotation)));

    /// <summary>Hands out pooled avatars.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, IAssetRetrievalService retrievalService)
        : PooledFactory<FillableSlotAvatarTemplate>(instantiator, pool, poolRoot, Template, madeInAdvance: 1)
    {
        public FillableSlotAvatarTemplate Create(IWeakAssetReference reference, UIRect parent, CameraDepthSorterCanvas? depthHandler) =>
            Create(new WeakAssetReferenceLocator<SceneObject>(reference, retrievalService, async: false), parent, depthHandler);

        public FillableSlotAvatarTemplate Create(ILocator<SceneObject> locator, UIRect parent, CameraDepthSorterCanvas? depthHandler)
        {
            var avatar = Claim();
            avatar.depthHandler = depthHandler;
            avatar.Configure(locator, parent);
            avatar.SetOffset(Vector3.Zero);
            avatar.SetRotation(Vector3.Zero);
            avatar.SetScale(1);
            return avatar;
        }
    }
}

using System.Collections;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>
/// An object with depth in a rectangle, such as a loot box. It stands just so far before the camera that it fills the rectangle, and looks
/// at the player from wherever the rectangle is.
/// </summary>
public sealed class FillableSlotAvatarTemplate : VantrelInitializableBehaviour, IFillableSlotAvatar, ICameraDepthSorterComponent
{
    internal const string Template = "Prefabs/UI/FillableSlotAvatarPrefab";

    [Authored] public Transform OffsetHandle = null!;
    [Authored] public Transform AutomaticScaleHandle = null!;
    [Authored] public Transform ScaleHandle = null!;
    [Authored] public Transform RotationHandle = null!;
    [Authored] public Transform AvatarParent = null!;
    [Authored] public float depthMutiplier = 1;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly ResourcesService resourcesService = null!;

    readonly DiscernibleClass<SceneObject> comp = new(null);
    Routine? asyncLoadTemplate;
    ILocator<SceneObject>? assetLocator;
    CameraDepthSorterCanvas? depthHandler;
    ILens? lens;
    UIRect? parentRect;

    public bool FullyLoaded { get; private set; }

    /// <summary>What is shown; null until it is there, and when it was not found.</summary>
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
        AvatarParent.LocalPosition = new(0, 0, offset.Z);
    }

    public void ReturnToPool()
    {
        if (asyncLoadTemplate is { IsRunning: true }) StopRoutine(asyncLoadTemplate);
        else if (AvatarParent.ChildCount > 0)
        {
            var shown = AvatarParent[0];
            shown.SetParent(null);
            shown.Object.GameplayDestroy();
        }
        (asyncLoadTemplate, assetLocator, parentRect) = (null, null, null);
        comp.UpdateValue(null);
        resourcesService.RequestUnloadUnusedAsset();
        LensUtilities.FlushLens(ref lens);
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
        if (lens == null && depthHandler.IsAlive()) lens = depthHandler.RequestLens(this);
    }

    protected override void Deactivated() => LensUtilities.FlushLens(ref lens);

    IEnumerator AsynSetupLoot()
    {
        var located = assetLocator!.LocateAsset();
        while (located.IsPending()) yield return null;
        FullyLoaded = true;
        if (located.Result is not { Result: { } found } result) yield break;
        var shown = result.IsAsset ? instantiator.Copy(found, AvatarParent) : found;
        if (!result.IsAsset) shown.Transform.SetParent(AvatarParent, keepWorldPlace: false);
        shown.SetLayer(Layers.UI, includeChildren: true);
        (shown.Transform.LocalScale, shown.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
        comp.UpdateValue(shown);
    }

    /// <summary>Answers how much depth the object needs.</summary>
    float UpdateDepth()
    {
        if (!parentRect.IsAlive()) return 0;
        float side = Math.Min(parentRect.Rect.Width, parentRect.Rect.Height), depth = 0;
        var turn = Quaternion.Identity;
        if (parentRect.Object.GetInParents<Canvas>()?.RenderCamera is { } camera)
        {
            var space = Transform.Parent!;
            var ahead = camera.IsOrthographic ? DirectionIn(space, camera.Transform.Forward) : GetViewDirection(camera, space, out turn);
            float distance = space.ToLocal(camera.Transform.Position).Length();
            side /= 2;
            float fitting = MathF.Abs(side * 2 + distance) < .00001f ? 0 : side * distance / (side * 2 + distance), scale = fitting * 2;
            float away = MathF.Sqrt(fitting * scale);
            depth = depthMutiplier * 2 * away * Transform.LossyScale.X;
            if (side <= 0 && distance <= 0) scale = 0;
            Transform.LocalPosition = side > 0 || distance > 0 ? -ahead * away : Vector3.Zero;
            AutomaticScaleHandle.LocalScale = new(scale);
        }
        Transform.LocalRotation = turn;
        return depth;
    }

    /// <summary>The line of sight, and the turn that lets the player see the object from the front and level.</summary>
    Vector3 GetViewDirection(Camera camera, Transform space, out Quaternion turn)
    {
        var ahead = Vector3.Normalize(space.ToLocal(Transform.Position) - space.ToLocal(camera.Transform.Position));
        var right = Vector3.Normalize(Vector3.Cross(DirectionIn(space, camera.Transform.Up), ahead));
        var up = Vector3.Cross(ahead, right);
        var look = Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1));
        var across = camera.WorldToScreen(space.ToWorld(Transform.LocalPosition + right * 5)) - camera.WorldToScreen(Transform.Position);
        turn = look * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Atan2(across.Y, across.X));
        return ahead;
    }

    static Vector3 DirectionIn(Transform space, Vector3 direction) =>
        Vector3.Normalize(Vector3.Transform(direction, Quaternion.Conjugate(space.Rotation)));

    /// <summary>Hands out pooled holders.</summary>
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

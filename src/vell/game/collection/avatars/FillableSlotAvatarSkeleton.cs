using System.Collections;
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>An animated skeleton figure, scaled to fit into a rectangle of the UI.</summary>
public sealed class FillableSlotAvatarSkeleton : VantrelInitializableBehaviour, IFillableSlotAvatar, ICharacterPortrait
{
    internal const string Template = "Prefabs/UI/FillableSlotAvatarSkeleton";

    /// <summary>The side length of the square for which the template is laid out. It is scaled to the parent rectangle.</summary>
    internal const float WindowSize = 350;

    /// <summary>At this scale, a figure and the room for its movements fit into the window.</summary>
    const float FigureScale = .72f;

    [Authored] public CanvasGroup FadeGroup = null!;
    [Authored] public UIRect SlotWindowScaleHandle = null!;

    /// <summary>Carries the zoom and the offset of the current figure.</summary>
    [Authored] public UIRect SkeletonSpecificTransformHandle = null!;
    [Authored] public Material skeletonUI = Material.Default;

    /// <summary>The speed of the fade-in: how much alpha is added per second of fixed time steps.</summary>
    [Authored] public float fadeInTime = 2;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly ResourcesService resourcesService = null!;

    ILocator<SkeletonData>? assetLocator;
    Routine? asyncLoadSkeleton;
    Vector2 offset;
    bool orientedRight;
    UIRect? parent;

    public bool FullyLoaded { get; private set; }

    /// <summary>Null or without skeleton data until <see cref="FullyLoaded"/>.</summary>
    public SkeletonGraphic? SkeletonImage { get; private set; }

    public void Configure(ILocator<SkeletonData> locator, float zoom, Vector2 offset, UIRect parent)
    {
        (assetLocator, this.parent, this.offset, FullyLoaded) = (locator, parent, offset, false);
        Transform.SetParent(parent, keepWorldPlace: false);
        ((UIRect)Transform).FillParentContainer();
        (Transform.LocalScale, Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
        SkeletonSpecificTransformHandle.LocalScale = new(zoom, zoom, 1);
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    /// <summary>Mirrors a figure that stands on the right, so that it looks to the left.</summary>
    /// <param name="orientedRight">Whether the figure stands on the right.</param>
    public void ChangeOrientation(bool orientedRight)
    {
        this.orientedRight = orientedRight;
        if (FullyLoaded) UpdateOrientation();
    }

    public void ReturnToPool()
    {
        ChangeOrientation(false);
        StopRoutine(asyncLoadSkeleton);
        (asyncLoadSkeleton, assetLocator, parent) = (null, null, null);
        if (SkeletonImage.IsAlive())
        {
            SkeletonImage.Data = null;
            SkeletonImage.Object.GameplayDestroy();
        }
        SkeletonImage = null;
        resourcesService.RequestUnloadUnusedAsset();
        pool.Release(this);
    }

    public void Finish() => ReturnToPool();

    protected override void InitializedThenEnabled()
    {
        if (!SkeletonImage.IsAlive() && asyncLoadSkeleton is not { IsRunning: true } && assetLocator != null)
            StartRoutine(ref asyncLoadSkeleton, AsynSetupSkeleton());
    }

    protected override void Deactivated()
    {
        if (FullyLoaded)
        {
            // Deactivation stops the fade-in, and the next activation doesn't resume it for a loaded figure.
            FadeGroup.Alpha = 1;
            return;
        }
        // Removes the half-loaded figure: the next activation loads only if there is none.
        if (SkeletonImage.IsAlive()) SkeletonImage.Object.Destroy();
        SkeletonImage = null;
    }

    IEnumerator AsynSetupSkeleton()
    {
        yield return null;
        FadeGroup.Alpha = 0;
        var request = assetLocator!.LocateAsset();
        // Waits a frame: slots in a list that has just opened get their size now.
        yield return null;
        var size = parent!.Rect.Size / WindowSize;
        float scale = Math.Min(size.X, size.Y);
        SlotWindowScaleHandle.LocalScale = new(scale, scale, 1);
        SkeletonImage = FadeGroup.Object.CreateChild("Skeleton", isRect: true).Add<SkeletonGraphic>(figure =>
            (figure.Material, figure.RaycastTarget, figure.FirstAnimation, figure.Scale) = (skeletonUI, false, "", FigureScale));
        while (request.IsPending()) yield return null;
        FullyLoaded = true;
        if (request.Result.Result is not { } data) yield break;
        SkeletonImage.Data = data;
        SkeletonImage.Playback.Play("Idle", loop: true);
        SkeletonImage.Playback.Update(0);
        UpdateOrientation();
        while (FadeGroup.Alpha < 1)
        {
            // Each frame adds the same, however long it took: a slow frame doesn't skip the fade.
            FadeGroup.Alpha = Math.Min(1, FadeGroup.Alpha + World.Time.FixedDelta * fadeInTime);
            yield return null;
        }
    }

    void UpdateOrientation()
    {
        SkeletonImage!.FlipX = orientedRight;
        SkeletonSpecificTransformHandle.LocalPosition = new(offset.X * (orientedRight ? -FigureScale : FigureScale), offset.Y * FigureScale, 0);
    }

    /// <summary>Hands out pooled figures.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, IAssetRetrievalService retrievalService)
        : PooledFactory<FillableSlotAvatarSkeleton>(instantiator, pool, poolRoot, Template, madeInAdvance: 4)
    {
        public FillableSlotAvatarSkeleton Create(IWeakAssetReference reference, float zoom, Vector2 offset, UIRect parent) =>
            Create(new WeakAssetReferenceLocator<SkeletonData>(reference, retrievalService, async: true), zoom, offset, parent);

        public FillableSlotAvatarSkeleton Create(ILocator<SkeletonData> locator, float zoom, Vector2 offset, UIRect parent)
        {
            var avatar = Claim();
            avatar.Configure(locator, zoom, offset, parent);
            return avatar;
        }
    }
}

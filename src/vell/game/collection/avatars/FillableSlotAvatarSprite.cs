using System.Collections;
using Kestra.Vantrel.Dialog;
using Kestra.Vantrel.Util;
using Vell.Game.Services;

namespace Vell.Game.Collection;

/// <summary>A picture that loads in the background and then fades in.</summary>
public sealed class FillableSlotAvatarSprite : VantrelInitializableBehaviour, IFillableSlotAvatar, ICharacterPortrait, IEnvironmentBackground,
    IEnvironmentStadium, IFinishableRectContent
{
    internal const string Template = "Prefabs/UI/FillableSlotAvatarSprite";

    /// <summary>The side length of the square for which the template is laid out. It is scaled to the parent rectangle.</summary>
    internal const float WindowSize = 100;

    [Authored] public Image spriteImage = null!;
    [Authored] public UIRect slotWindowScaleHandle = null!;
    [Authored] public UIRect scaleHandle = null!;
    [Authored] public UIRect offsetHandle = null!;

    /// <summary>The speed of the fade-in: how much alpha is added per second.</summary>
    [Authored] public float fadeInTime = 2;

    [Inject] readonly PoolingService pool = null!;
    [Inject] readonly ResourcesService resourcesService = null!;

    Routine? asyncLoadSprite;
    IAvatarLocator? spriteReference;
    bool sizeByMinWidthOrHeight;
    Vector2 cachedOffset;
    UIRect? parent;

    public bool FullyLoaded { get; private set; }
    public UIRect RectContents => (UIRect)Transform;

    public void Configure(IAvatarLocator locator, UIRect parent)
    {
        spriteReference = locator;
        Reconfigure(parent);
    }

    /// <summary>Moves the picture to another parent and loads it again.</summary>
    public void Reconfigure(UIRect parent)
    {
        CancelAsyncLoad();
        this.parent = parent;
        FullyLoaded = false;
        Transform.SetParent(parent, keepWorldPlace: false);
        RectContents.FillParentContainer();
        (Transform.LocalScale, Transform.LocalRotation) = (Vector3.One, Quaternion.Identity);
        SetScale(1);
        SetOffset(0, 0);
        if (IsActiveAndEnabled) InitializedThenEnabled();
    }

    public void SetScale(float scale) => scaleHandle.LocalScale = new(scale, scale, 1);

    /// <summary>In hundredths of the window's size. <see cref="SetScale"/> scales the offset, too.</summary>
    public void SetOffset(float x, float y)
    {
        cachedOffset = new(x, y);
        offsetHandle.LocalPosition = new(x, y, 0);
    }

    public void SetPreserveAspect(bool preserveAspect) => spriteImage.PreserveAspect = preserveAspect;

    /// <summary>Keeps the picture's alpha, because it may be fading in.</summary>
    public void SetSpriteColor(Color color) => spriteImage.Color = color.WithAlpha(spriteImage.Color.A);

    /// <summary>Shows the picture without a fade-in. Only for pictures that needn't be loaded.</summary>
    public void ShowAtOnce()
    {
        CancelAsyncLoad();
        spriteReference!.LocateSprite(out var sprite, out _);
        (spriteImage.Sprite, spriteImage.Color) = (sprite, spriteImage.Color.WithAlpha(1));
        Fit();
        FullyLoaded = true;
    }

    public void CancelAsyncLoad()
    {
        StopRoutine(asyncLoadSprite);
        asyncLoadSprite = null;
    }

    public void ReturnToPool()
    {
        CancelAsyncLoad();
        spriteReference = null;
        (spriteImage.Color, spriteImage.Sprite) = (Color.White, null);
        resourcesService.RequestUnloadUnusedAsset();
        pool.Release(this);
    }

    public void Finish() => ReturnToPool();

    protected override void InitializedThenEnabled()
    {
        if (spriteReference != null && asyncLoadSprite is not { IsRunning: true }) StartRoutine(ref asyncLoadSprite, AsynSetupSprite());
    }

    protected override void Deactivated() => CancelAsyncLoad();

    IEnumerator AsynSetupSprite()
    {
        spriteImage.Color = spriteImage.Color.WithAlpha(0);
        spriteReference!.LocateSprite(out var sprite, out var request);
        // Waits two frames: slots in a list that has just opened get their size now.
        yield return null;
        yield return null;
        Fit();
        if (request != null)
        {
            yield return request;
            sprite = request.Asset as Sprite;
        }
        spriteImage.Sprite = sprite;
        FullyLoaded = true;
        while (spriteImage.Color.A < 1)
        {
            spriteImage.Color = spriteImage.Color.WithAlpha(Math.Min(1, spriteImage.Color.A + World.Time.UnscaledDelta * fadeInTime));
            yield return null;
        }
    }

    void Fit()
    {
        var size = parent!.Rect.Size / WindowSize;
        float scale = sizeByMinWidthOrHeight ? Math.Min(size.X, size.Y) : Math.Max(size.X, size.Y);
        slotWindowScaleHandle.LocalScale = new(scale, scale, 1);
        offsetHandle.LocalPosition = new(cachedOffset, 0);
    }

    /// <summary>Hands out pooled pictures.</summary>
    public sealed class Factory(Instantiator instantiator, PoolingService pool, Transform poolRoot, IAssetRetrievalService retrievalService)
        : PooledFactory<FillableSlotAvatarSprite>(instantiator, pool, poolRoot, Template, madeInAdvance: 15)
    {
        public FillableSlotAvatarSprite Create(IWeakAssetReference reference, UIRect parent, bool sizeByMinWidthOrHeight) =>
            Create(new WeakAssetReferenceAvatarLocator(reference, retrievalService, async: true), parent, sizeByMinWidthOrHeight);

        public FillableSlotAvatarSprite Create(Sprite? sprite, UIRect parent, bool sizeByMinWidthOrHeight) =>
            Create(new SpriteAvatarLocator(sprite), parent, sizeByMinWidthOrHeight);

        /// <param name="sizeByMinWidthOrHeight">Whether the whole picture fits into the rectangle. Otherwise it covers the rectangle and overflows it.</param>
        public FillableSlotAvatarSprite Create(IAvatarLocator locator, UIRect parent, bool sizeByMinWidthOrHeight)
        {
            var avatar = Claim();
            avatar.sizeByMinWidthOrHeight = sizeByMinWidthOrHeight;
            avatar.Configure(locator, parent);
            return avatar;
        }
    }
}

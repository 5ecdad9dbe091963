/*
 * Holds one banner at a time and passes clicks to the configured action, then to the subscribers
 * of OnClicked. Configure and Finish both go through CleanButton, so the old banner is finished
 * before the container is filled again or returns to its pool.
 */
using Kestra.Vantrel.Util;

namespace Kestra.Vantrel;

/// <summary>A pooled container for a clickable banner.</summary>
public sealed class BannerShopFeature : VantrelInitializableBehaviour, IFinishableRectContent
{
    public sealed class Config
    {
        public Action? onClick { get; init; }
        public required ShopBanner.Factory BannerFactory { get; init; }
    }

    [Authored] public UIRect bannerHolder = null!;

    [Inject] readonly PoolingService pool = null!;

    ShopBanner? shopBanner;
    Action? cachedAction;

    public event Action? OnClicked;

    public UIRect RectContents => (UIRect)Transform;

    public void Configure(Config? config)
    {
        // Comes before the null check, so that a null config empties the container instead of
        // leaving the old banner and action in place.
        CleanButton();
        if (config == null) return;
        shopBanner = config.BannerFactory.Create(bannerHolder);
        cachedAction = config.onClick;
    }

    public void OnClick()
    {
        cachedAction?.Invoke();
        OnClicked?.Invoke();
    }

    public void CleanButton()
    {
        shopBanner?.Finish();
        (shopBanner, cachedAction) = (null, null);
        SetBannerContentHide(setTo: true);
    }

    /// <summary>Shows or hides the banner. Despite the name, true shows it.</summary>
    public void SetBannerContentHide(bool setTo) => bannerHolder.Object.SetActive(setTo);

    public void Finish()
    {
        CleanButton();
        pool.Release(this);
    }
}

namespace Kestra.Vantrel;

/// <summary>A banner that fills the rectangle of whoever made it, until that one finishes it.</summary>
public sealed class ShopBanner : Component, IFinishableRectContent
{
    [Inject] readonly List<ILiveOpsBannerLifetimeListener> lifetimeListeners = [];

    public UIRect RectContents => (UIRect)Transform;

    public void Finish()
    {
        foreach (var listener in lifetimeListeners) listener.BeforeFinish();
        Object.SetActive(false);
        Transform.SetParent(null, keepWorldPlace: false);
        Object.Destroy();
    }

    /// <summary>Bound to the templates of banners, which have a <see cref="ShopBannerInstaller"/>.</summary>
    public sealed class Factory : Factory<UIRect, ShopBanner>
    {
        public override ShopBanner Create(UIRect parent)
        {
            var banner = base.Create(parent);
            banner.Transform.SetParent(parent, keepWorldPlace: false);
            banner.RectContents.FillParentContainer();
            (banner.Transform.LocalRotation, banner.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
            return banner;
        }
    }
}

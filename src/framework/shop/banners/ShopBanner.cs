namespace Kestra.Vantrel;

/// <summary>A banner that fills its parent rectangle until it is finished.</summary>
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

    /// <summary>Bound to the banner templates, which have a <see cref="ShopBannerInstaller"/> on their root.</summary>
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

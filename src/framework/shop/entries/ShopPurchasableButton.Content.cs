using R3;

namespace Kestra.Vantrel;

// What the entry shows, from the moment it is enabled until it is disabled.
public sealed partial class ShopPurchasableButton
{
    public void Configure(Config? config)
    {
        this.config.Value = config;
        avatar?.Finish();
        banner?.Finish();
        (avatar, banner) = (null, null);
        if (IsActiveAndEnabled) Apply();
    }

    protected override void InitializedThenEnabled() => Apply();
    protected override void Deactivated() => CleanState();

    void Apply()
    {
        CleanState();
        if (config.Value is not { } shown) return;
        if (BannerParent != null) banner ??= shown.BannerFactory?.Create(BannerParent);
        ShowTexts(shown);
        if (PurchaseAvatarSlot != null) shown.IconFactory?.Subscribe(ShowIcon).AddTo(ref subscriptions);
        shown.ShowPointyFinger?.DefaultIfEmpty(false).DistinctUntilChanged()
            .CombineLatest(isEnteringOrExiting, static (isWanted, isMoving) => isWanted && !isMoving)
            .Subscribe(UpdatePointyFinger).AddTo(ref subscriptions);
        Animator.Play(Off);
        if (shown.IsInteractable == null) Animator.SetBool(IsUsable, true);
        else shown.IsInteractable.DefaultIfEmpty(true).DistinctUntilChanged().Subscribe(isUsable => Animator.SetBool(IsUsable, isUsable)).AddTo(ref subscriptions);
        if (shown.OnClicked is not { } click) return;
        Button.OnClick += click;
        Disposable.Create(() => Button.OnClick -= click).AddTo(ref subscriptions);
    }

    void ShowTexts(Config shown)
    {
        combinator.Clear();
        combinator.Append(PurchasableTitleText, shown.TitleAndDescription.LocalizedTitle, TitleStyle);
        combinator.Append(PurchasableDescriptionText, shown.TitleAndDescription.LocalizedDescription, DescriptionStyle);
        combinator.Append(PurchasablePriceText, shown.LocalizedCost, PriceStyle);
        combinator.Append(FeaturedLabel, shown.LocalizedFeatureText);
        PurchasablePriceComp?.SetActive(false);
        // What can't be had at present has no price.
        shown.LocalizedCost?.Subscribe(cost => PurchasablePriceComp?.SetActive(cost.Length > 0)).AddTo(ref subscriptions);
        FeaturedComp?.SetActive(shown.LocalizedFeatureText != null);
        combinator.SubscribeAll().AddTo(ref subscriptions);
    }

    void ShowIcon(IFactory<UIRect, IFinishableRectContent> factory)
    {
        avatar?.Finish();
        avatar = factory.Create(PurchaseAvatarSlot!);
    }

    void UpdatePointyFinger(bool show)
    {
        if (show) pointyFinger ??= shopService.Value.CreatePointyFinger(buttonHighlightRect);
        else
        {
            pointyFinger?.Dispose();
            pointyFinger = null;
        }
    }

    void CleanState()
    {
        subscriptions.Clear();
        UpdatePointyFinger(false);
        StopAllRoutines();
        isEnteringOrExiting.Value = true;
    }
}

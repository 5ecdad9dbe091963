/*
 * Fills the entry from its config and takes the live parts away again. Configure stores the config
 * and discards the old icon and banner; Apply then runs at once if the entry is enabled, otherwise
 * when it becomes enabled. CleanState ends the subscriptions before each Apply and on
 * deactivation, while the config and the banner outlast a deactivation.
 */
using R3;

namespace Kestra.Vantrel;

// The content of the entry, which is updated while the entry is enabled.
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
        // Apply runs again when the same entry is re-enabled. Without this step, the click action
        // would be attached twice.
        CleanState();
        if (config.Value is not { } currentConfig) return;
        if (BannerParent != null) banner ??= currentConfig.BannerFactory?.Create(BannerParent);
        ShowTexts(currentConfig);
        if (PurchaseAvatarSlot != null) currentConfig.IconFactory?.Subscribe(ShowIcon).AddTo(ref subscriptions);
        // The finger appears only once the entry is at rest. CleanState sets isEnteringOrExiting
        // to true, so a wanted finger waits until PlayTransition has finished showing the entry.
        currentConfig.ShowPointyFinger?.DefaultIfEmpty(false).DistinctUntilChanged()
            .CombineLatest(isEnteringOrExiting, static (isWanted, isMoving) => isWanted && !isMoving)
            .Subscribe(UpdatePointyFinger).AddTo(ref subscriptions);
        Animator.Play(Off);
        if (currentConfig.IsInteractable == null) Animator.SetBool(IsUsable, true);
        else currentConfig.IsInteractable.DefaultIfEmpty(true).DistinctUntilChanged().Subscribe(isUsable => Animator.SetBool(IsUsable, isUsable)).AddTo(ref subscriptions);
        if (currentConfig.OnClicked is not { } click) return;
        Button.OnClick += click;
        Disposable.Create(() => Button.OnClick -= click).AddTo(ref subscriptions);
    }

    void ShowTexts(Config currentConfig)
    {
        // The combinator keeps its texts between calls, so they would otherwise appear twice in
        // the label.
        textCombinator.Clear();
        textCombinator.Append(PurchasableTitleText, currentConfig.TitleAndDescription.LocalizedTitle, TitleStyle);
        textCombinator.Append(PurchasableDescriptionText, currentConfig.TitleAndDescription.LocalizedDescription, DescriptionStyle);
        textCombinator.Append(PurchasablePriceText, currentConfig.LocalizedCost, PriceStyle);
        textCombinator.Append(FeaturedLabel, currentConfig.LocalizedFeatureText);
        PurchasablePriceComp?.SetActive(false);
        // Entries that can't be bought at the moment have an empty price.
        currentConfig.LocalizedCost?.Subscribe(cost => PurchasablePriceComp?.SetActive(cost.Length > 0)).AddTo(ref subscriptions);
        FeaturedComp?.SetActive(currentConfig.LocalizedFeatureText != null);
        textCombinator.SubscribeAll().AddTo(ref subscriptions);
    }

    void ShowIcon(IFactory<UIRect, IFinishableRectContent> factory)
    {
        // The source can deliver several factories, and a re-enabled entry subscribes again, so
        // the previous icon has to go first.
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
        UpdatePointyFinger(show: false);
        StopAllRoutines();
        isEnteringOrExiting.Value = true;
    }
}

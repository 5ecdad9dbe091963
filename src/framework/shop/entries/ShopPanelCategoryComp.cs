using System.Collections;
using Kestra.Vantrel.Util.AnimParameters;
using Kestra.Vantrel.Util.Promise;
using R3;

namespace Kestra.Vantrel;

/// <summary>A section of the shop: its header, its large entries and its rows of small ones.</summary>
public sealed class ShopPanelCategoryComp : Component, IShopPurchasableButton
{
    [Authored] public Label? HeaderTitleText;
    [Authored] public Label? HeaderDescriptionText;

    // Each of these objects is hidden while there is no text for it.
    [Authored] public SceneObject? HeaderTitleAndDescriptionComp;
    [Authored] public SceneObject? HeaderTitleComp;
    [Authored] public SceneObject? HeaderDescriptionComp;

    [Authored] public UIRect MajorContentContainer = null!;
    [Authored] public UIRect MinorContentParent = null!;
    [Authored, LimitAnimParameter(LimitAnimParameterType.Bool)] public AnimParameterSelector ShowSelfParameter = null!;
    [Authored] public AnimStateHandle InitialState = null!;
    [Authored] public AnimStateHandle ShownSelfState = null!;
    [Authored] public AnimStateHandle HiddenSelfState = null!;

    DisposableBag textSubscriptions;
    Routine? transitionRoutine;
    Deferred? transitionPromise;

    public UIRect LayoutRect => (UIRect)Transform;

    public IPromise ShowSelf(bool immediate = false)
    {
        ShowSelfParameter.ApplyBool(true);
        if (!immediate) return WaitFor(ShownSelfState);
        // Skips the animation.
        ShownSelfState.SetTimeInState(ShownSelfState.MinTimeInState);
        return new Deferred().Resolve();
    }

    public IPromise HideSelf()
    {
        ShowSelfParameter.ApplyBool(false);
        return WaitFor(HiddenSelfState);
    }

    /// <summary>Does nothing, because <see cref="ShopPanelFlow"/> returns sections to their pool itself.</summary>
    public void Finish() { }

    protected override void Deactivated()
    {
        textSubscriptions.Clear();
        transitionPromise?.Dispose();
        transitionPromise = null;
    }

    void Configure(TitleAndDescriptionConfig config)
    {
        // Resets a section from the pool to its hidden state. Otherwise, it would appear while the list is still being built.
        ShowSelfParameter.ApplyBool(false);
        InitialState.SetTimeInState(InitialState.MinTimeInState);
        HeaderTitleAndDescriptionComp?.SetActive(config.LocalizedTitle != null || config.LocalizedDescription != null);
        HeaderTitleComp?.SetActive(config.LocalizedTitle != null);
        HeaderDescriptionComp?.SetActive(config.LocalizedDescription != null);
        BindText(HeaderTitleText, config.LocalizedTitle);
        BindText(HeaderDescriptionText, config.LocalizedDescription);
    }

    void BindText(Label? label, Observable<string>? text)
    {
        if (label == null) return;
        label.Text = "";
        text?.Subscribe(value => label.Text = value).AddTo(ref textSubscriptions);
    }

    IPromise WaitFor(AnimStateHandle state)
    {
        StopRoutine(transitionRoutine);
        var promise = transitionPromise = new();
        StartRoutine(ref transitionRoutine, Wait(state, promise));
        return promise;
    }

    static IEnumerator Wait(AnimStateHandle state, Deferred promise)
    {
        while (!state.IsInSelectedState) yield return null;
        // Resolves the promise, unless that has happened already.
        promise.Dispose();
    }

    public sealed class Pool : MemoryPool<TitleAndDescriptionConfig, ShopPanelCategoryComp>
    {
        protected override void Spawned(TitleAndDescriptionConfig config, ShopPanelCategoryComp section) => section.Configure(config);
    }
}

using Kestra.Vantrel.Dialog;
using Vell.Framework.Localization;
using Vell.Game.Tutorial;

namespace Vell.Game.WorldMap;

/// <summary>Shows tips below the map while the tutorial asks nothing of the player. Otherwise, the distance to the next reward is shown there.</summary>
public sealed class MapTips : VantrelInitializableBehaviour
{
    [Authored] internal SequencedInfoWindow TipsWindow = null!;

    /// <summary>An inactive template that is copied for each page.</summary>
    [Authored] internal UIRect TipComp = null!;
    [Authored] internal CanvasGroup tipsCanvasGroup = null!;
    [Inject] readonly GameConstantsScriptable gameConstants = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly Instantiator instantiator = null!;
    [Inject] readonly TutorialTracker tracker = null!;
    [InjectOptional] readonly DialogQueue? dialogQueue;

    public bool AreShown
    {
        get => tipsCanvasGroup.Alpha > 0;
        set => tipsCanvasGroup.Alpha = value ? 1 : 0;
    }

    /// <summary>Hides the tips during a dialogue, because its box would cover half of them.</summary>
    public void Refresh() => AreShown = tracker.IsIdle && dialogQueue?.IsVisible.Current != true;

    protected override void Initialized()
    {
        var pages = gameConstants.LocalizedTips.LocalizedIDs.Select(key =>
        {
            var page = (UIRect)instantiator.Copy(TipComp.Object, Transform).Transform;
            page.Object.SetActive(true);
            page.Object.GetInChildren<Label>()!.Text = localizationHelper.GetLocalizedString(key, nameof(LocalizedTextCategory.menu));
            return new SequencedInfoWindowContent(new FinishableRectContentByDestruction(page));
        }).ToList();
        TipsWindow.Configure(pages, doesAutoFoward: true);
        if (dialogQueue.IsAlive()) dialogQueue.IsVisible.OnValueChanged += Refresh;
        Refresh();
    }

    protected override void Destroyed()
    {
        if (dialogQueue.IsAlive()) dialogQueue.IsVisible.OnValueChanged -= Refresh;
    }
}

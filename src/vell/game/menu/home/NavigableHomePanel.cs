using Kestra.Vantrel.Util;
using Vell.Game.Ads;
using Vell.Game.Online;
using Vell.Game.Services;
using Vell.Game.Tutorial;

namespace Vell.Game.Menu;

/// <summary>The home tab: the crystal whose timer runs, and the buttons for gifts, challenges and a rewarded video.</summary>
public sealed partial class NavigableHomePanel : NavigablePanel, IEmptySlotProvider
{
    const float CrystalNameWidth = 300, SecondsBetweenChecks = 1;

    [Authored] public FillableSlot CrystalUnlockSlot = null!;
    [Authored] public EmptySlotProfile emptySlotProfile = null!;

    /// <summary>The row with the badges for new items. Its padding leaves room for the crystal's name.</summary>
    [Authored] public LayoutGroup slotOffset = null!;
    [Authored] public NavigableHomePanelButton giftInboxButton = null!;
    [Authored] public NavigableHomePanelButton dailyChallengeButton = null!;
    [Authored] public NavigableHomePanelButton rewardVideoButton = null!;

    [Inject] readonly InventoryUI inventoryUI = null!;
    [Inject] readonly SelectionPanel.Factory selectionPanelFactory = null!;
    [Inject] readonly SelectionSortingByTimer byTimer = null!;
    [Inject] readonly SelectionSortingByName byName = null!;
    [Inject] readonly SelectionSortingByEquipped byEquipped = null!;
    [Inject] readonly TutorialTracker tutorialTracker = null!;
    [Inject] readonly AdTimerManager adTimerManager = null!;
    [Inject] readonly UISoundManager uiSoundManager = null!;
    [Inject] readonly VellLocalNotificationScheduler localNotificationScheduler = null!;

    /// <summary>Whether the tutorial wants the player to open the crystal.</summary>
    readonly DiscernibleStruct<bool> currentHighlight = new(false);
    bool requestLocalNotifications;

    /// <summary>The unscaled time at which to check again whether new gifts or a video have become available while the tab is open.</summary>
    float nextCheck;

    public EmptySlotProfile EmptySlotProfile => emptySlotProfile;

    SelectableLootWrapper? CurrentLoot => CrystalUnlockSlot.ReferenceElement as SelectableLootWrapper;

    public void DiveToSelectionPanel()
    {
        var tutorial = tutorialTracker.ActivePhase.Current?.AllRequirements.OfType<TutorialRequirementOpenLoot>().FirstOrDefault();
        OpenInFront(selectionPanelFactory.Create(new()
        {
            onClose = EndDive,
            initialFocus = CrystalUnlockSlot.LinkedSlot,
            forElements = inventoryUI.GetAllCrystals,
            emptyProfile = emptySlotProfile,
            additionalSortingMetrics = [byTimer, byName],
            defaultMetric = byTimer,
            secondarySortingMetrics = [byName, byTimer],
            forcedPrimarySortingMetrics = [byEquipped],
            tutorialReq = tutorial,
            // Redundant: the panel prefers tutorialReq.
            otherTutorialActive = tutorial != null,
        }));
    }

    protected override void Initialized()
    {
        base.Initialized();
        giftInboxButton.OnButtonPressed += DiveToGiftInboxPanel;
        CrystalUnlockSlot.OnElementUpdate += element => slotOffset.Padding = slotOffset.Padding with { Right = element != null ? CrystalNameWidth : 0 };
        CrystalUnlockSlot.LinkedSlot = inventoryUI.GetCrystalLoadOut();
        CrystalUnlockSlot.Button!.OnClick += DiveToSelectionPanel;
        CrystalUnlockSlot.ConfigureHighlight(currentHighlight);
        OnStartSequence += UpdateHighlight;
        rewardVideoButton.OnButtonPressed += ViewedRewardVideo; // Starts the video.
        PrepareChallenges();
    }

    protected override void BeforeActivation(PanelActivationContext context)
    {
        base.BeforeActivation(context);
        CrystalUnlockSlot.Active = true;
        UpdateGiftButton();
    }

    protected override void AfterActivation(PanelActivationContext context)
    {
        base.AfterActivation(context);
        UpdateHighlight();
        if (CurrentLoot?.GetRemainingTime() == 0) uiSoundManager.PlayMenuSound(UISoundManager.MenuAudio.LootChestReady);
        if (requestLocalNotifications) localNotificationScheduler.AskUserForNotificationPermission();
        requestLocalNotifications = false;
        dailyChallengeButton.SetActive(tutorialTracker.IsIdle);
        UpdateVideoButton();
    }

    protected override void Frame()
    {
        if (!IsFullyActive() || World.Time.UnscaledNow < nextCheck) return;
        nextCheck = World.Time.UnscaledNow + SecondsBetweenChecks;
        UpdateGiftButton();
        UpdateVideoButton();
    }

    protected override void AfterInactivation(PanelDeactivationContext context)
    {
        base.AfterInactivation(context);
        CrystalUnlockSlot.Active = false;
    }

    protected override void EndDive()
    {
        base.EndDive();
        // The player may want a notification when the crystal is ready.
        requestLocalNotifications |= CurrentLoot is { CanRequestLocalNotifactions: true } && !localNotificationScheduler.HasAskedUserForNotificationPermission;
    }

    /// <summary>Nothing is highlighted while rewards are shown, which is when IsSequence is true.</summary>
    void UpdateHighlight() =>
        currentHighlight.UpdateValue(!IsSequence && tutorialTracker.ActivePhase.Current != null && tutorialTracker.GetActiveBeg<TutorialBegOpenLoot>() != null);
}

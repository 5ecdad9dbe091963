using System.Globalization;
using Vell.Framework.Localization;
using Vell.Game.WorldMap;

namespace Vell.Game.Menu;

/// <summary>A row about one of the day's opponents: who it is, how hard the battle will be, and what there is to win.</summary>
public sealed class QuickplayPanelButton : VantrelInitializableBehaviour
{
    /// <summary>Teams whose difficulties differ by less than this are even.</summary>
    const float EvenDifference = 3;

    [Authored] public Button button = null!;
    [Authored] public RewardPreviewCard card = null!;
    [Authored] public Label nameText = null!;
    [Authored] public SceneObject completedTitle = null!;
    [Authored] public SceneObject newTitle = null!;
    [Authored] public SceneObject lockedTitle = null!;

    /// <summary>Replaces the difficulty while the opponent is locked.</summary>
    [Authored] public Label lockedText = null!;

    /// <summary>For easy, even and hard.</summary>
    [Authored] public SceneObject[] difficulties = [];
    [Authored] public UIRect rewardArea = null!;
    [Authored] public Label rewardText = null!;

    [Inject] readonly VellNavigablePanelDatabase panels = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;
    [Inject] readonly PendingMenuManager pendingMenu = null!;
    [Inject] readonly QuickPlayManager quickPlayManager = null!;
    [Inject] readonly VellScriptableDatabase scriptableDatabase = null!;
    [Inject] readonly RewardDescriptionService _descriptionService = null!;
    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;

    FillableSlotAvatarSprite? reward;
    QuickplayPanel quickplayPanel = null!;
    IEncounterInstance currentEncounter = null!;

    /// <param name="lockedReason">What the player must do to unlock the opponent; null if it can be fought.</param>
    public void Configure(IEncounterInstance encounter, QuickPlayProgress progress, string? lockedReason, QuickplayPanel panel)
    {
        Clean();
        bool isLocked = lockedReason != null;
        (currentEncounter, quickplayPanel) = (encounter, panel);
        var opponent = encounter.RightTeam.Aliens[0];
        var alien = opponent.Representation.AlienBase;
        card.Configure(alien, opponent.Progress.Level.Current, opponent.Progress.StarTier.Current);
        nameText.Text = localizationHelper.GetName(alien);
        lockedTitle.SetActive(isLocked);
        newTitle.SetActive(!isLocked && progress.Wins < 1);
        completedTitle.SetActive(!isLocked && progress.Wins >= 1);
        button.Interactable = !isLocked;
        int difficulty = Compare(encounter.RightTeam.Difficulty, encounter.LeftTeam.Difficulty);
        for (int i = 0; i < difficulties.Length; i++) difficulties[i].SetActive(!isLocked && i == difficulty);
        lockedText.Text = lockedReason ?? "";
        ShowReward(encounter.FixedRewards);
    }

    public void LoadEncounter()
    {
        pendingMenu.SetFocus(panels.Play, new BasicActionResponse<QuickplayEntranceConfiguration>(new()));
        quickPlayManager.SetPendingEncounter(currentEncounter);
        loadManager.TryLoadSceneAsync(sceneDB.Battle!.Scene.RuntimePath!);
        // Hides the panel while the battle is loaded.
        quickplayPanel.SetSequence(setTo: true);
    }

    public void Clean()
    {
        card.Clean();
        reward?.ReturnToPool();
        reward = null;
    }

    /// <summary>Returns 0 for easy, 1 for even and 2 for hard.</summary>
    internal static int Compare(float enemy, float player) => enemy <= player - EvenDifference ? 0 : enemy >= player + EvenDifference ? 2 : 1;

    void ShowReward(IFixedRewards? rewards)
    {
        rewardText.Text = "";
        if (rewards?.FixedLootRewards.Count > 0)
        {
            // The percentage is the chance to win the crystal.
            if (scriptableDatabase.GetResource(rewards.FixedLootRewards[0].lootID) is IUIItemResource loot) ShowReward(loot.SimpleWeakAsset, Percents.Format(fraction: 1));
        }
        else if (rewards?.CurrencyRewards.Count > 0)
        {
            var currency = rewards.CurrencyRewards[0];
            ShowReward(currency.Type == CurrencyType.PremiumCurrency ? _descriptionService.PremiumCurrencySimpleAsset : _descriptionService.BasicCurrencySimpleAsset,
                "+" + currency.Amount.ToString(CultureInfo.InvariantCulture));
        }

        void ShowReward(IWeakAssetReference picture, string text)
        {
            reward = spriteFactory.Create(picture, rewardArea, sizeByMinWidthOrHeight: true);
            rewardText.Text = text;
        }
    }
}

/*
 * Binds one limited-time galaxy to a reusable button. Configure clears what the last galaxy left,
 * draws the title, countdown and pictures, and ends with SetupRewards, which fills the prize
 * cards. A tap runs GoToMap, which hands the galaxy to PendingGalaxyManager and starts loading the
 * map scene. Frame reads the galaxy without a null check, so Configure has to run before the
 * object's first frame.
 */
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Menu;
using Vell.Game.WorldMap;

namespace Vell.Game.LiveEvents;

/// <summary>The button of a galaxy that is open for a limited time. Shows the remaining time and the first prizes that the player can still win there.</summary>
public sealed class TournamentPanelButton : Component
{
    [Authored] public Label titleText = null!;
    [Authored] public EventCountdown countdown = null!;
    [Authored] public Button button = null!;
    [Authored] public Image background = null!;
    [Authored] public UIRect pictureHolder = null!;
    [Authored] public SceneObject rewardsHeading = null!;

    /// <summary>Shown instead of the prizes when every battle has been won.</summary>
    [Authored] public SceneObject allWon = null!;

    /// <summary>The cards for the prizes. Their number limits how many are shown.</summary>
    [Authored] public RewardPreviewCard[] rewards = [];

    [Inject] readonly ITimeService timeService = null!;
    [Inject] readonly IAssetRetrievalService assets = null!;
    [Inject] readonly FillableSlotAvatarSprite.Factory spriteFactory = null!;
    [Inject] readonly LocalizationHelper localizationHelper = null!;
    [Inject] readonly GalaxyPrizes prizes = null!;
    [Inject] readonly WorldMapProgressManager progress = null!;
    [Inject] readonly PendingGalaxyManager pendingGalaxyManager = null!;
    [Inject] readonly AsyncLoadManager loadManager = null!;
    [Inject] readonly SceneDatabase sceneDB = null!;

    TournamentPanel panel = null!;
    IWorldMapData galaxy = null!;
    FillableSlotAvatarSprite? picture;

    public void Configure(TournamentPanel tournamentPanel, IWorldMapData liveGalaxy)
    {
        // The picture comes from a pool, so the old one has to go back before Create supplies
        // another and the only reference is overwritten.
        Clean();
        (panel, galaxy) = (tournamentPanel, liveGalaxy);
        titleText.Text = UIText.Content(galaxy.LocalizedId).Localize(localizationHelper);
        // A missing date is only logged and the setup goes on; Frame takes a null date as no end
        // and keeps the button interactable.
        if (!galaxy.HasExpiryDate) Snitch.LogError("Tournament map has no valid expiry date!");
        countdown.Configure(galaxy.ExpiryDate);
        background.Sprite = assets.LoadAssetFromWeakReference<Sprite>(galaxy.ButtonBgWeakAsset);
        picture = spriteFactory.Create(galaxy.ButtonSprite.SpriteWeakAsset, pictureHolder, sizeByMinWidthOrHeight: true);
        picture.SetScale(galaxy.ButtonSprite.SpriteZoom);
        picture.SetOffset(galaxy.ButtonSprite.SpriteOffset.X, galaxy.ButtonSprite.SpriteOffset.Y);
        SetupRewards();
    }

    public void GoToMap()
    {
        pendingGalaxyManager.PendingGalaxy = galaxy;
        pendingGalaxyManager.GameMode = GameMode.WorldMapEvent;
        loadManager.TryLoadSceneAsync(sceneDB.Map!.Scene.RuntimePath!);
        // Moves the screen aside while the map is loading.
        panel.SetSequence(true);
    }

    public void Clean()
    {
        picture?.ReturnToPool();
        picture = null;
        foreach (var reward in rewards) reward.Clean();
    }

    /// <summary>The tournament may end while the player is looking at it.</summary>
    protected override void Frame() => button.Interactable = galaxy.ExpiryDate is not { } end || timeService.CurrentGlobalUTCDateTime < end;

    void SetupRewards()
    {
        // Take caps the list at the number of cards: with 3 cards and 5 prizes left, 2 prizes are
        // not shown, and with 1 prize left the loop hides 2 cards.
        var shownPrizes = prizes.GetRemainingPrizes(galaxy).Take(rewards.Length).ToList();
        int battleCount = galaxy.Zones.Sum(static zone => zone.Nodes.Length);
        rewardsHeading.SetActive(shownPrizes.Count > 0);
        // Zones of 5 and 7 nodes give 12 battles, so 12 completed nodes show the notice. Without
        // existing progress the left side is null, which equals no count, and the notice stays
        // hidden.
        allWon.SetActive(progress.GetExistingMapProgress(galaxy.GalaxyId)?.NumberOfCompletedNodes() == battleCount);
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Object.SetActive(i < shownPrizes.Count);
            if (i >= shownPrizes.Count) continue;
            // An alien's level and tier come from the fixed reward with the same ID, which has to
            // exist, since First throws otherwise. Other prizes get null here and therefore level
            // 0.
            var alien = shownPrizes[i].Best is IAlienBase best ? shownPrizes[i].All.FixedAlienRewards.First(prize => prize.alienId == best.BaseID) : null;
            int tier = shownPrizes[i].Best is ILootBase crystal ? crystal.GetTopLootChances(topCount: 1).Select(static chance => chance.StarTier).FirstOrDefault() : alien?.starTier ?? 0;
            rewards[i].Configure(shownPrizes[i].Best, alien?.level ?? 0, tier);
            // Set after Configure, so that the amount, such as x5, is what the caption ends up
            // with.
            if (shownPrizes[i].Best is ILootBase crystalPrize) rewards[i].captionText.Text = $"x{shownPrizes[i].All.FixedLootRewards.First(prize => prize.lootID == crystalPrize.BaseID).number}";
        }
    }
}

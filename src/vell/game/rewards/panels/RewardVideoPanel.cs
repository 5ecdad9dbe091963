/*
 * Each video offer runs through one pooled panel: spawning it calls Configure, which picks the
 * texts and one of three views by reward type, and the spawner then activates it. The player's
 * answer arrives through ConfirmVideoReward or CancelVideoReward, which settle the promise from
 * the config and start the exit. When the exit animation has ended, the base class calls
 * CleanPanel, which clears the views and gives the panel back to the pool. Granting the reward is
 * left to whoever holds the promise.
 */
using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Localization;
using Vell.Game.Menu;

namespace Vell.Game.Rewards;

public enum RewardedVideoPanelRewardType { STANDARD_REWARD, TIMER_DECREMENT, BATTLE_DOUBLER }

/// <summary>Asks whether the player wants to watch a video, and shows the reward for it.</summary>
public sealed class RewardVideoPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/RewardVideoPanel";

    public readonly record struct Config
    {
        /// <summary>Resolved if the player wants to watch the video, otherwise rejected.</summary>
        public Deferred ConfirmationPromise { get; init; }
        public RewardedVideoPanelRewardType RewardType { get; init; }

        /// <summary>The reward, or the crystal whose timer is shortened.</summary>
        public IUIItemResource? StandardReward { get; init; }
        public ITimerProvider? TimerProvider { get; init; }

        /// <summary>The amount, if the reward is a currency, otherwise 0.</summary>
        public int Amount { get; init; }

        /// <summary>By how much the timer is shortened, in seconds.</summary>
        public float TimerDecrement { get; init; }

        /// <summary>The currencies from a battle, which the video doubles.</summary>
        public List<Currency>? CollectedCurrency { get; init; }
    }

    [Authored] public Label _title = null!;
    [Authored] public Label _description = null!;
    [Authored] public RewardPreviewCard _standardReward = null!;
    [Authored] public RewardVideoPanelItemConversion _itemConversion = null!;
    [Authored] public RewardVideoPanelCurrencyVisualizer _currencyVisualizer = null!;

    [Inject] readonly LocalizationHelper _localizationHelper = null!;
    [Inject] readonly Pool _pool = null!;

    Deferred confirmationPromise = new();

    /// <summary>
    /// The config must carry what its reward type reads: StandardReward for a standard reward,
    /// StandardReward and TimerProvider for the timer, CollectedCurrency for the doubler. Nothing
    /// here checks them for null.
    /// </summary>
    public void Configure(Config config)
    {
        confirmationPromise = config.ConfirmationPromise;
        var (title, description) = config.RewardType switch
        {
            RewardedVideoPanelRewardType.TIMER_DECREMENT => ("panel_rewarded_video_title", "panel_rewarded_video_timer_decrement"),
            RewardedVideoPanelRewardType.BATTLE_DOUBLER => ("panel_battleresult_double", "panel_rewarded_video_double"),
            _ => ("panel_rewarded_video_gift_title", "panel_rewarded_video_gift"),
        };
        _title.Text = _localizationHelper.GetLocalizedString(title, "menu");
        _description.Text = _localizationHelper.GetLocalizedString(description, "menu");
        Component view = config.RewardType switch
        {
            RewardedVideoPanelRewardType.TIMER_DECREMENT => _itemConversion,
            RewardedVideoPanelRewardType.BATTLE_DOUBLER => _currencyVisualizer,
            _ => _standardReward,
        };
        // All three are switched, not only the chosen one, because a reused panel may still have
        // the view of its previous offer active.
        foreach (var anyView in (ReadOnlySpan<Component>)[_standardReward, _itemConversion, _currencyVisualizer]) anyView.Object.SetActive(anyView == view);
        if (view == _itemConversion) _itemConversion.Configure(config.StandardReward!, config.TimerProvider!, config.TimerDecrement);
        else if (view == _currencyVisualizer) _currencyVisualizer.Configure(config.CollectedCurrency!);
        else
        {
            // The rewards are currencies and crystals, which have neither level nor stars.
            _standardReward.Configure(config.StandardReward!, level: 0, tier: 0);
            // With an amount of 0 the caption stays as the card's own Configure left it.
            if (config.Amount > 0) _standardReward.captionText.Text = "+" + Numbers.Format(config.Amount);
        }
    }

    public void ConfirmVideoReward()
    {
        // A promise settles only once, so a second call, or one after a cancel, stops here and
        // doesn't start the exit again.
        if (!confirmationPromise.IsPending()) return;
        confirmationPromise.Resolve();
        Leave();
    }

    public void CancelVideoReward()
    {
        if (!confirmationPromise.IsPending()) return;
        confirmationPromise.Reject(new InvalidOperationException("User chose not to watch reward video placement."));
        Leave();
    }

    protected internal override void EscapePressed()
    {
        // Escape does nothing while the panel is still entering or already leaving, since
        // IsFullyActive is true only in between.
        if (IsFullyActive) CancelVideoReward();
    }

    /// <summary>
    /// Cleans all views whichever was shown, so their Clean must cope with not having been
    /// configured. Despawning comes last because the pool may then hand the panel out again.
    /// </summary>
    protected override void CleanPanel()
    {
        base.CleanPanel();
        _standardReward.Clean();
        _itemConversion.Clean();
        _currencyVisualizer.Clean();
        _pool.Despawn(this);
    }

    void Leave()
    {
        // Marks the panel as complete.
        TapPanel();
        SetActive(false, skipIn: false);
    }

    public sealed class Pool : MemoryPool<Config, RewardVideoPanel>
    {
        protected override void Spawned(Config config, RewardVideoPanel panel) => panel.Configure(config);
    }
}

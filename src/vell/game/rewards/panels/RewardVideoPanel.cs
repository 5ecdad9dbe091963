using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Rewards;

public enum RewardedVideoPanelRewardType { STANDARD_REWARD, TIMER_DECREMENT, BATTLE_DOUBLER }

/// <summary>Asks whether the player wants to watch a video, and shows what it brings.</summary>
public sealed class RewardVideoPanel : SequencePanel
{
    internal const string Template = "Prefabs/UI/RewardVideoPanel";

    public readonly record struct Config
    {
        /// <summary>Settled by the player's choice.</summary>
        public Deferred ConfirmationPromise { get; init; }
        public RewardedVideoPanelRewardType RewardType { get; init; }

        /// <summary>The reward, or the crystal whose timer is shortened.</summary>
        public IUIItemResource? StandardReward { get; init; }
        public ITimerProvider? TimerProvider { get; init; }

        /// <summary>Seconds.</summary>
        public float TimerDecrement { get; init; }

        /// <summary>What a battle brought and the video doubles.</summary>
        public List<Currency>? CollectedCurrency { get; init; }
    }

    [Inject] readonly Pool _pool = null!;

    Deferred confirmationPromise = new();

    public void Configure(Config config) => confirmationPromise = config.ConfirmationPromise;

    public void ConfirmVideoReward()
    {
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

    protected override void CleanPanel()
    {
        base.CleanPanel();
        _pool.Despawn(this);
    }

    void Leave()
    {
        TapPanel();
        SetActive(false, false);
    }

    public sealed class Pool : MemoryPool<Config, RewardVideoPanel>
    {
        protected override void Spawned(Config config, RewardVideoPanel panel) => panel.Configure(config);
    }
}

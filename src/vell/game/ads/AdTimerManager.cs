using Vell.Framework.Data;
using Vell.Framework.Localization;
using Vell.Framework.Online;
using Vell.Game.Services;

namespace Vell.Game.Ads;

public delegate void VideoAdRewardClaimableDelegate(VideoAdCooldownType type);

/// <summary>Manages how long players must wait between two videos of the same kind. Only the start times are saved: the durations may change.</summary>
public sealed class AdTimerManager : IDisposable
{
    /// <summary>In the order of <see cref="VideoAdCooldownType"/>, whose values are used as indices.</summary>
    static readonly (VideoAdCooldownType Type, string SaveKey, Func<EconomyScriptable, double> Seconds)[] kinds =
    [
        (VideoAdCooldownType.CoinRewardCooldown, "coinTimer", static economy => economy.CoinRewardAdTimerCoodownInSeconds),
        (VideoAdCooldownType.SpaceBucksRewardCooldown, "spaceBucksTimer", static economy => economy.SpaceBucksRewardAdTimerCooldownInSeconds),
        (VideoAdCooldownType.CrystalRewardCooldown, "crystalTimer", static economy => economy.CrystalRewardAdTimerCooldownInSeconds),
        (VideoAdCooldownType.HomePanelRewardCooldown, "homePanelTimer", static economy => economy.HomePanelRewardAdTimerCooldownInSeconds),
        (VideoAdCooldownType.DefeatRewardCooldown, "defeatTimer", static economy => economy.DefeatRewardAdTimerCooldownInSeconds),
    ];

    readonly ITimeService _timeService;
    readonly LocalizationHelper _localizationHelper;
    readonly VellSaveManager _saveManager;
    readonly GameConstantsScriptable _gameConstants;
    readonly IMutableDataContainer _adTimerData;
    readonly TimeWrapper[] timers = new TimeWrapper[kinds.Length];

    public AdTimerManager(
        ITimeService timeService, LocalizationHelper localizationHelper, VellSaveManager saveManager, GameConstantsScriptable gameConstants)
    {
        _timeService = timeService;
        _localizationHelper = localizationHelper;
        _saveManager = saveManager;
        _gameConstants = gameConstants;
        _adTimerData = saveManager.ReadAdTimerDataContainer();
        for (int i = 0; i < kinds.Length; i++)
        {
            string key = kinds[i].SaveKey;
            if (!_adTimerData.ContainsKey(key)) _adTimerData.SetValue(key, 0d);
            // The key exists by now, so the default is only for an unreadable value. With this negative start, the timer never expires.
            timers[i] = new(_adTimerData.GetDoubleValue(key, defaultValue: -1));
        }
        timeService.TimeChanged += AnnounceClaimable;
    }

    /// <summary>Raised once a second for each kind of video that is ready.</summary>
    public event VideoAdRewardClaimableDelegate? VideoAdRewardClaimable;

    /// <summary>Raised once a second, for texts that count down.</summary>
    public event TimeChangedDelegate? TimeChanged
    {
        add => _timeService.TimeChanged += value;
        remove => _timeService.TimeChanged -= value;
    }

    public bool IsVideoRewardReady(VideoAdCooldownType type) =>
        timers[(int)type].IsExpired(_timeService.CurrentGlobalUTCDateTime, GetCooldownSeconds(type)) || IsFromWrongClock(type);

    /// <summary>Empty when the video is ready.</summary>
    public string VideoAdRewardCooldownRemaining(VideoAdCooldownType type)
    {
        var remaining = timers[(int)type].TimeRemaining(_timeService.CurrentGlobalUTCDateTime, GetCooldownSeconds(type));
        return remaining > TimeSpan.Zero && !IsFromWrongClock(type) ? _localizationHelper.FormatForText(remaining) : "";
    }

    /// <summary>Starts the cooldown until the next video of this kind.</summary>
    public void ResetVideoAdRewardCooldown(VideoAdCooldownType type)
    {
        double start = (_timeService.CurrentGlobalUTCDateTime - DateTime.UnixEpoch).TotalSeconds;
        timers[(int)type] = new(start);
        _adTimerData.SetValue(kinds[(int)type].SaveKey, start);
        _saveManager.SaveAdTimerDataContainer(_adTimerData);
    }

    public void Dispose() => _timeService.TimeChanged -= AnnounceClaimable;

    /// <summary>Whether the saved start is so far in the future that the clock must have been wrong. The cooldown could otherwise last for years.</summary>
    bool IsFromWrongClock(VideoAdCooldownType type) =>
        timers[(int)type].TimeRemaining(_timeService.CurrentGlobalUTCDateTime, GetCooldownSeconds(type)).TotalSeconds > 2 * GetCooldownSeconds(type);

    double GetCooldownSeconds(VideoAdCooldownType type) => kinds[(int)type].Seconds(_gameConstants.EconomyScriptable);

    void AnnounceClaimable(DateTime now)
    {
        foreach (var (type, _, _) in kinds)
            if (IsVideoRewardReady(type)) VideoAdRewardClaimable?.Invoke(type);
    }
}

using Vantrel.Online.CustomItems;
using Vell.Framework.Data;
using Vell.Game.Profile;

namespace Vell.Game.Ads;

/// <summary>The values of the account's tag <see cref="VellUserTag.adwatcher"/>.</summary>
public enum AdWatcherTagValues
{
    Freeloader,
    AdWatcher,
}

/// <summary>Counts battles and watched advertisements, and tags the accounts of players who keep watching.</summary>
public sealed class AdWatcherMetric
{
    // The type and the ID of the custom item that stores the counters. Neither is a user tag.
    const string adWatcherTagKey = "AdWatcher", adWatcherCustomItemKey = "AdWatcherCustomItem";
    const string kBattlesBetweenAdWatchKey = "BattleBetweenAdWatch", kWatchedAtLeastOneRewardedAd = "WatchedAtLeastOneRewardedAd";
    const string kTotalAdWatched = "TotalAdWatched", kFreewheelWatched = "FreewheelWatched";

    readonly ProfileInterface _profileInterface;
    readonly GameTypedCustomItemInterface _customItemInterface;
    readonly GameConstantsScriptable _gameConstantsScriptable;
    readonly UserTagProfileInterface _userTagProfileInterface;
    readonly GameProfileRequestFactory _requestFactory;

    /// <summary>Stores the counters in the player's profile. Null until it has been created there.</summary>
    ICustomItem? _adWatcherCustomItem;

    /// <summary>The number of battles since the last advertisement.</summary>
    int battlesBetweenAdWatch;
    int totalAdsWatched, freewheelWatched;
    bool watchedAtLeastOneRewardedAd, isCreating;

    /// <summary>Why the values have changed while the item was still being created. They are sent again as soon as it exists.</summary>
    ProfileModificationReason? pendingReason;

    public AdWatcherMetric(
        ProfileInterface profileInterface, GameTypedCustomItemInterfaceFactory typedCustomItemInterfaceFactory,
        GameConstantsScriptable gameConstantsScriptable, UserTagProfileInterface userTagProfileInterface, GameProfileRequestFactory requestFactory)
    {
        _profileInterface = profileInterface;
        _customItemInterface = typedCustomItemInterfaceFactory.Create(adWatcherTagKey);
        _gameConstantsScriptable = gameConstantsScriptable;
        _userTagProfileInterface = userTagProfileInterface;
        _requestFactory = requestFactory;
        _adWatcherCustomItem = _customItemInterface.GetItem(adWatcherCustomItemKey);
        if (_adWatcherCustomItem?.Parameters is { } parameters)
        {
            battlesBetweenAdWatch = parameters.GetIntValue(kBattlesBetweenAdWatchKey);
            watchedAtLeastOneRewardedAd = parameters.GetBoolValue(kWatchedAtLeastOneRewardedAd);
            totalAdsWatched = parameters.GetIntValue(kTotalAdWatched);
            freewheelWatched = parameters.GetIntValue(kFreewheelWatched);
        }
        else UpdateCustomValues(ProfileModificationReason.Initialization);
    }

    public void ReportAdWatch(ProfileModificationReason reason, bool isFreewheel = false)
    {
        totalAdsWatched++;
        if (isFreewheel) freewheelWatched++;
        battlesBetweenAdWatch = 0;
        watchedAtLeastOneRewardedAd = true;
        UpdateCustomValues(reason);
    }

    public void ReportBattleFinish(ProfileModificationReason reason)
    {
        battlesBetweenAdWatch++;
        UpdateCustomValues(reason);
    }

    /// <summary>Whether the next video may come from the network FreeWheel, which should show at most every second one.</summary>
    public bool ShouldShowFreewheel() => totalAdsWatched >= 2 * freewheelWatched;

    void UpdateCustomValues(ProfileModificationReason reason)
    {
        if (isCreating)
        {
            pendingReason = reason;
            return;
        }
        var request = _requestFactory.Create(reason);
        if (_adWatcherCustomItem != null) _customItemInterface.SetExistingItemParameters(request, _adWatcherCustomItem, CreateParameters());
        else CreateItem(request);

        bool isAdWatcher = watchedAtLeastOneRewardedAd && battlesBetweenAdWatch < _gameConstantsScriptable.EconomyScriptable.BattlesNeededToBeFreeloader;
        _userTagProfileInterface.SetUserTag(
            request, VellUserTag.adwatcher, (isAdWatcher ? AdWatcherTagValues.AdWatcher : AdWatcherTagValues.Freeloader).ToString());
        _profileInterface.SendCustomRequest(request);
    }

    void CreateItem(GameProfileModificationRequest request)
    {
        isCreating = true;
        _customItemInterface.CreateNewItem(request, adWatcherCustomItemKey, CreateParameters());
        request.ResponsePromise.Done(() =>
        {
            isCreating = false;
            _adWatcherCustomItem = _customItemInterface.GetItem(adWatcherCustomItemKey);
            if (pendingReason is { } reason) UpdateCustomValues(reason);
        });
    }

    MutableDataContainer CreateParameters()
    {
        var values = new MutableDataContainer();
        values.SetValue(kBattlesBetweenAdWatchKey, battlesBetweenAdWatch);
        values.SetValue(kWatchedAtLeastOneRewardedAd, watchedAtLeastOneRewardedAd);
        values.SetValue(kTotalAdWatched, totalAdsWatched);
        values.SetValue(kFreewheelWatched, freewheelWatched);
        return values;
    }
}

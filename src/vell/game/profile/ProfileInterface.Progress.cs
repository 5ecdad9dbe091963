using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Game.Profile;

// Changes to the collection, and values that are stored with the account.
public sealed partial class ProfileInterface
{
    /// <summary>The instance ids whose level-up the server hasn't confirmed yet. Until then, the next level and its price aren't known.</summary>
    readonly HashSet<string> levelUpsInFlight = [];

    /// <summary>The crystal is put into the slot once the server has started its timer. Then the game's clock ticks, so that screens show the timer at once.</summary>
    public IPromise<GameProfileModificationResponse> SlotLootBoxAndStartUnlocking(string lootInstanceID) =>
        SendItems(ProfileModificationReason.StartLootBoxUnlocking, new ProfileRequestItemStartUnlockingLootBox(lootInstanceID))
            .Always(timeService.FireTick);

    /// <summary>Shortens the timer as the reward for a video.</summary>
    public IPromise<GameProfileModificationResponse> LowerLootBoxTimer(
        ILootInstance lootInstance, int seconds, string adPlacementID, string adServerID) => SendItems(
            ProfileModificationReason.AdWatchLootUnlock,
            new ProfileRequestItemWatchedAd(adPlacementID, adServerID, finishedAd: true),
            new ProfileRequestItemReduceLootBoxTimer(lootInstance.InstanceID, seconds)).Always(timeService.FireTick);

    /// <summary>Rejected at once if the player can't pay or the hero has reached the highest level.</summary>
    public IPromise<GameProfileModificationResponse> PerformCharacterLevelUp(string characterInstanceId, CurrencyType currencyType)
    {
        if (inventory.GetCharacter(characterInstanceId) is not { } hero) return Refuse($"The player has no hero '{characterInstanceId}'");
        int level = hero.Progress.Level.Current;
        return PerformLevelUp(
            ProfileModificationReason.CharacterManualLevelInMenu, characterInstanceId,
            new ProfileRequestItemLevelUpCharacter(characterInstanceId, deltaLevel: 1), level,
            gameConstants.MaxCharacterLevel, currencyType);
    }

    /// <inheritdoc cref="PerformAlienLevelUp"/>
    public IPromise<GameProfileModificationResponse> PerformAlienLevelUpInMenu(string alienInstanceId, CurrencyType currencyType) =>
        PerformAlienLevelUp(alienInstanceId, ProfileModificationReason.AlienManualLevelInMenu, currencyType);

    /// <inheritdoc cref="PerformAlienLevelUp"/>
    public IPromise<GameProfileModificationResponse> PerformAlienLevelUpInCombat(string alienInstanceId) =>
        PerformAlienLevelUp(alienInstanceId, ProfileModificationReason.AlienManualLevelInCombat, CurrencyType.BasicCurrency);

    public IPromise<GameProfileModificationResponse> SetKeyValue(string key, DataValue value) =>
        SendQuietly(ProfileModificationReason.SetKeyValue, new ProfileRequestItemSetKeyValue(key, value));

    public IPromise<GameProfileModificationResponse> RemoveKeyValue(string key) =>
        SendQuietly(ProfileModificationReason.SetKeyValue, new ProfileRequestItemRemoveKeyValue(key));

    public IPromise<GameProfileModificationResponse> SetUserTag(VellUserTag tag, string? value = null) =>
        SendQuietly(ProfileModificationReason.SetUserTag, new ProfileRequestItemSetUserTag(tag.ToString(), value));

    public IPromise<GameProfileModificationResponse> RemoveUserTag(string tag) =>
        SendQuietly(ProfileModificationReason.SetUserTag, new ProfileRequestItemRemoveUserTag(tag));

    /// <summary>Resets the player's progress in a galaxy.</summary>
    public IPromise<GameProfileModificationResponse> ApplyMapReset(ProfileModificationReason profileModificationReason, string mapId) =>
        SendItems(profileModificationReason, new ProfileRequestItemMapReset(mapId));

    /// <summary>Rejected at once if the player can't pay or the alien's star tier allows no higher level.</summary>
    IPromise<GameProfileModificationResponse> PerformAlienLevelUp(
        string alienInstanceId, ProfileModificationReason profileModificationReason, CurrencyType currencyType)
    {
        if (inventory.GetAlien(alienInstanceId) is not { } alien) return Refuse($"The player has no alien '{alienInstanceId}'");
        return PerformLevelUp(
            profileModificationReason, alienInstanceId, new ProfileRequestItemLevelUpAlien(alienInstanceId, deltaLevel: 1), alien.Progress.Level.Current,
            gameConstants.GetMaxAlienLevel(alien.Progress.StarTier.Current), currencyType);
    }

    IPromise<GameProfileModificationResponse> PerformLevelUp(
        ProfileModificationReason reason, string instanceId, IGameProfileModRequestItem levelUp, int level, int maxLevel, CurrencyType currencyType)
    {
        int cost = gameConstants.EconomyScriptable.GetLevelUpgradeCost(level, currencyType);
        // The server would reject a higher level.
        if (level >= maxLevel) return Refuse("The highest level is reached");
        if (!inventory.IsCurrencySufficient(currencyType, cost)) return Refuse("Not enough " + currencyType);
        if (!levelUpsInFlight.Add(instanceId)) return Refuse("The previous level-up is still being saved");

        var request = requestFactory.Create(reason);
        request.AddItem(levelUp);
        request.AddCurrencyDelta(currencyType, -cost);
        return SendCustomRequest(request).Always(() => levelUpsInFlight.Remove(instanceId));
    }

    IPromise<GameProfileModificationResponse> SendItems(ProfileModificationReason reason, params ReadOnlySpan<IGameProfileModRequestItem> items)
    {
        var request = requestFactory.Create(reason);
        foreach (var item in items) request.AddItem(item);
        return SendCustomRequest(request);
    }

    /// <summary>Sends small changes that the player doesn't have to wait for.</summary>
    IPromise<GameProfileModificationResponse> SendQuietly(ProfileModificationReason reason, IGameProfileModRequestItem item)
    {
        var request = requestFactory.Create(reason);
        request.AddItem(item);
        return SendRequest(request, showSyncPanel: false);
    }

    static Deferred<GameProfileModificationResponse> Refuse(string message)
    {
        var rejection = new Deferred<GameProfileModificationResponse>();
        rejection.Reject(new(message));
        return rejection;
    }
}

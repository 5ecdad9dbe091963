using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Online;
using Vell.Game.LiveEvents;
using Vell.Game.Menu;
using Vell.Game.Online;

namespace Vell.Game.Profile;

/// <summary>
/// The central interface to everything that a player owns. The returned promises resolve once the server has accepted the change and the player's
/// inventory shows it. Only teams change at once; the server learns of them before the next request.
/// </summary>
public sealed partial class ProfileInterface(
    ProfileModificationRequester requester, IUserProfileStoredCredentials storedCredentials, Inventory inventory, RewardRequester rewardRequester,
    InventoryCharacterCreator characterCreator, InventoryAlienCreator alienCreator, GameConstantsScriptable gameConstants,
    PlayerSessionInitResult session, VellScriptableDatabase database, OnlineSyncPanel syncPanel, ITimeService timeService,
    StartingProfileScriptable startingProfile, ICurrencyConverter currencyConverter, ProfileChallengeInfoCreator challengeInfoCreator,
    TimedChallengeService challengeService, GameProfileRequestFactory requestFactory) : IProfileRequestSender
{
    readonly LoadoutChanges characterLoadout = new(inventory.GetCharacterLoadOut());
    readonly LoadoutChanges alienLoadout = new(inventory.GetAlienLoadOut());

    /// <param name="showSyncPanel">Whether the player must wait for the server's response.</param>
    /// <param name="additionalChallengeInformation">Further actions of the player that challenges may count.</param>
    public IPromise<GameProfileModificationResponse> SendRequest(
        GameProfileModificationRequest request, bool showSyncPanel, IEnumerable<ChallengeInformation>? additionalChallengeInformation = null)
    {
        CheckAndSendInventorySnapshots();

        List<ChallengeInformation> challengeInformation = [.. additionalChallengeInformation ?? []];
        var economyInformation = challengeInfoCreator.ParseAndCreateChallengeInfo(request);
        if (economyInformation.HasInfo) challengeInformation.Add(economyInformation);
        challengeService.ReportChallengeInfo(request, challengeInformation);

        var completion = requester.SendRequestAndApplyResult(request);
        if (showSyncPanel) syncPanel.RequestPanelForPromise(completion);
        return request.ResponsePromise;
    }

    public IPromise<GameProfileModificationResponse> SendCustomRequest(GameProfileModificationRequest request) =>
        SendRequest(request, showSyncPanel: true);

    /// <summary>Sends the teams if they have changed, and waits for the server's responses to all requests.</summary>
    public IPromise FlushAll() => Deferred.When(CheckAndSendInventorySnapshots(), requester.WaitForAllRequestsToComplete());

    /// <summary>Sends the teams to the server if they have changed.</summary>
    public IPromise CheckAndSendInventorySnapshots()
    {
        var request = requestFactory.Create(ProfileModificationReason.EquipItems);
        foreach (string id in characterLoadout.TakeIfChanged()) request.AddItem(new ProfileRequestItemEquipCharacter(id));
        foreach (string id in alienLoadout.TakeIfChanged()) request.AddItem(new ProfileRequestItemEquipAlien(id));
        // Sending a request calls this method again, but by then the changes are taken.
        return request.Items.EnumerateAll().Any() ? SendCustomRequest(request) : new Deferred().Resolve();
    }

    public void EquipCharacter(int slotID, string characterInstanceID) => characterLoadout.Change(() => inventory.EquipCharacter(slotID, characterInstanceID));
    public void UnequipCharacter(int slotID) => characterLoadout.Change(() => inventory.UnequipCharacter(slotID));
    public void UnequipCharacter(string characterInstanceID) => characterLoadout.Change(() => inventory.UnequipCharacter(characterInstanceID));
    public void EquipAlien(int slotID, string alienInstanceID) => alienLoadout.Change(() => inventory.EquipAlien(slotID, alienInstanceID));
    public void UnequipAlien(int slotID) => alienLoadout.Change(() => inventory.UnequipAlien(slotID));
    public void UnequipAlien(string alienInstanceID) => alienLoadout.Change(() => inventory.UnequipAlien(alienInstanceID));

    /// <summary>Changes only the local inventory; the server isn't told.</summary>
    public void UnSlotLoot(int slotID) => inventory.UnSlotLoot(slotID);
    public void FlagAlienAsOld(string instanceID) => inventory.FlagAlienAsOld(instanceID);
    public void FlagCharacterAsOld(string instanceID) => inventory.FlagCharacterAsOld(instanceID);
    public void DebugClearInventory() => inventory.DebugClearInventory();
}

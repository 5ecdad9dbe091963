using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Profile;

// The first profile of a player, and items that testers can grant themselves.
public sealed partial class ProfileInterface
{
    /// <summary>How many more aliens fit into the collection after <see cref="RewardAllAliens"/>.</summary>
    const int PlacesLeftFree = 20;

    /// <summary>Gives a new player the first team. The account is stored on this device only once the server has the team.</summary>
    public IPromise ApplyStartingProfile()
    {
        var request = requestFactory.Create(ProfileModificationReason.StartingProfile);
        List<string> heroIds = [], alienIds = [];
        foreach (var hero in startingProfile.Characters)
        {
            heroIds.Add(characterCreator.GenerateUniqueCharacterInstanceID());
            request.AddItem(new ProfileRequestItemAddCharacter(hero.CharacterBase!.BaseID, heroIds[^1], hero.StarTier, hero.Level));
        }
        foreach (var alien in startingProfile.AlienLoadout)
        {
            alienIds.Add(alienCreator.GenerateUniqueAlienInstanceID());
            request.AddItem(new ProfileRequestItemAddAlien(alien.AlienBase.BaseID, alien.ArchetypeId, alienIds[^1], alien.StarTier, alien.Level));
        }
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, startingProfile.BasicCurrency);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, startingProfile.PremiumCurrency);

        return SendCustomRequest(request).Then(() =>
        {
            EquipFirstTeam(heroIds, alienIds);
            return FlushAll();
        }).Done(SaveCredentials);
    }

    /// <summary>Tells the server that a known player is back.</summary>
    public IPromise<GameProfileModificationResponse> ReturningUserInitialization() => SendItems(ProfileModificationReason.Initialization);

    /// <summary>Changes both currencies by small amounts, to see whether requests work.</summary>
    public IPromise<GameProfileModificationResponse> ApplyDebugUpdate()
    {
        var request = requestFactory.Create(ProfileModificationReason.Unknown);
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, 7);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, -1);
        return SendCustomRequest(request);
    }

    /// <summary>
    /// Grants every alien in every form and star tier, the best first. Leaves some room in the collection, because crystals can't be opened when it is full.
    /// </summary>
    public IPromise<GameProfileModificationResponse> RewardAllAliens()
    {
        // At present, the names of all aliens' assets begin like this.
        var aliens = database.AllAlienBaseList.Values.Where(alien => alien.AssetName.StartsWith("Alien", StringComparison.Ordinal)).ToArray();
        int room = Math.Max(0, gameConstants.CollectionCountLimit - PlacesLeftFree - inventory.GetAllAliens().Count);
        return GrantForDebug("aliens", aliens.Select(alien => alien.BaseID), new()
        {
            FixedAlienRewards =
            [
                .. (from tier in Enumerable.Range(1, GameConstantsScriptable.HighestStarTier).Reverse()
                    from alien in aliens
                    from archetype in Enumerable.Range(0, alien.ArchetypeCount)
                    select new FixedAlienReward { alienId = alien.BaseID, starTier = tier, archetypeId = archetype }).Take(room),
            ],
        });
    }

    /// <summary>Grants five crystals of each kind.</summary>
    public IPromise<GameProfileModificationResponse> RewardAllLoots()
    {
        string[] crystalIds = [.. database.AllLootBaseList.Values.Where(loot => loot.RewardTag.Contains(LootRewardTags.DebugReward)).Select(loot => loot.BaseID)];
        return GrantForDebug("loot", crystalIds, new() { FixedLootRewards = [.. crystalIds.Select(id => new FixedLootReward { lootID = id, number = 5 })] });
    }

    /// <summary>Grants every hero in every star tier.</summary>
    public IPromise<GameProfileModificationResponse> RewardAllCharacters()
    {
        string[] heroIds =
            [.. database.AllCharacterBaseList.Values.Where(hero => hero.RewardTag.Contains(CharacterRewardTag.BaseContent)).Select(hero => hero.BaseID)];
        return GrantForDebug("characters", heroIds, new()
        {
            FixedCharacterRewards =
                [.. from id in heroIds from tier in Enumerable.Range(1, GameConstantsScriptable.HighestStarTier) select new FixedCharacterReward { characterId = id, starTier = tier }],
        });
    }

    IPromise<GameProfileModificationResponse> GrantForDebug(string kind, IEnumerable<string> ids, FixedRewards rewards)
    {
        Snitch.Log($"Granting {kind}: {string.Join(", ", ids)}");
        return SendCustomRequest(CreateRewardRequest(ProfileModificationReason.Debug, new() { fixedReward = rewards }));
    }

    void EquipFirstTeam(List<string> heroIds, List<string> alienIds)
    {
        if (heroIds.Count > 0)
        {
            EquipCharacter(slotID: 0, heroIds[0]);
            FlagCharacterAsOld(heroIds[0]);
        }
        for (int i = 0; i < Math.Min(alienIds.Count, gameConstants.MaxAlienSlot); i++)
        {
            EquipAlien(i, alienIds[i]);
            FlagAlienAsOld(alienIds[i]);
        }
    }

    void SaveCredentials()
    {
        if (string.IsNullOrEmpty(session.UserID) || string.IsNullOrEmpty(session.NewUserSecretKey))
        {
            Snitch.LogError("Session init results missing UserID or Secret Key! Could not save credentials after setting up starting inventory!");
            return;
        }
        Snitch.Log("Saving new user credentials...");
        storedCredentials.StoreNewCredentials(session.UserID, session.NewUserSecretKey);
        Snitch.Log("User credentials saved.");
    }
}

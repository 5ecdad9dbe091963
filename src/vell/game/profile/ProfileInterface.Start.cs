using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Profile;

// The first profile of a player, and items that testers can grant themselves.
public sealed partial class ProfileInterface
{
    /// <summary>Gives a new player the first team. The account is stored on this device only once the server has the team.</summary>
    public IPromise ApplyStartingProfile()
    {
        var request = requestFactory.Create(ProfileModificationReason.StartingProfile);
        List<string> heroes = [], aliens = [];
        foreach (var hero in startingProfile.Characters)
        {
            heroes.Add(characterCreator.GenerateUniqueCharacterInstanceID());
            request.AddItem(new ProfileRequestItemAddCharacter(hero.CharacterBase!.BaseID, heroes[^1], hero.StarTier, hero.Level));
        }
        foreach (var alien in startingProfile.AlienLoadout)
        {
            aliens.Add(alienCreator.GenerateUniqueAlienInstanceID());
            request.AddItem(new ProfileRequestItemAddAlien(alien.AlienBase.BaseID, alien.ArchetypeId, aliens[^1], alien.StarTier, alien.Level));
        }
        request.AddCurrencyDelta(CurrencyType.BasicCurrency, startingProfile.BasicCurrency);
        request.AddCurrencyDelta(CurrencyType.PremiumCurrency, startingProfile.PremiumCurrency);

        return SendCustomRequest(request).Then(() =>
        {
            EquipFirstTeam(heroes, aliens);
            return FlushAll();
        }).Done(SaveCredentials);
    }

    /// <summary>Tells the server that a known player is back.</summary>
    public IPromise<GameProfileModificationResponse> ReturningUserInitialization() => SendItems(ProfileModificationReason.Initialization);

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
        var aliens = database.AllAlienBaseList.Values.Where(alien => alien.AssetName.StartsWith("Alien", StringComparison.Ordinal)).ToArray();
        int room = Math.Max(0, gameConstants.CollectionCountLimit - 20 - inventory.GetAllAliens().Count);
        return GrantForDebug("aliens", aliens.Select(alien => alien.BaseID), new()
        {
            FixedAlienRewards =
            [
                .. (from tier in Enumerable.Range(1, 5).Reverse()
                    from alien in aliens
                    from archetype in Enumerable.Range(0, alien.ArchetypeCount)
                    select new FixedAlienReward { alienId = alien.BaseID, starTier = tier, archetypeId = archetype }).Take(room),
            ],
        });
    }

    public IPromise<GameProfileModificationResponse> RewardAllLoots()
    {
        string[] boxes = [.. database.AllLootBaseList.Values.Where(loot => loot.RewardTag.Contains(LootRewardTags.DebugReward)).Select(loot => loot.BaseID)];
        return GrantForDebug("loot", boxes, new() { FixedLootRewards = [.. boxes.Select(id => new FixedLootReward { lootID = id, number = 5 })] });
    }

    /// <summary>Grants every hero in every star tier.</summary>
    public IPromise<GameProfileModificationResponse> RewardAllCharacters()
    {
        string[] heroes =
            [.. database.AllCharacterBaseList.Values.Where(hero => hero.RewardTag.Contains(CharacterRewardTag.BaseContent)).Select(hero => hero.BaseID)];
        return GrantForDebug("characters", heroes, new()
        {
            FixedCharacterRewards =
                [.. from id in heroes from tier in Enumerable.Range(1, 5) select new FixedCharacterReward { characterId = id, starTier = tier }],
        });
    }

    IPromise<GameProfileModificationResponse> GrantForDebug(string kind, IEnumerable<string> ids, FixedRewards rewards)
    {
        Snitch.Log($"Granting {kind}: {string.Join(", ", ids)}");
        return SendCustomRequest(CreateRewardRequest(ProfileModificationReason.Debug, new() { fixedReward = rewards }));
    }

    void EquipFirstTeam(List<string> heroes, List<string> aliens)
    {
        if (heroes.Count > 0)
        {
            EquipCharacter(0, heroes[0]);
            FlagCharacterAsOld(heroes[0]);
        }
        for (int i = 0; i < Math.Min(aliens.Count, gameConstants.MaxAlienSlot); i++)
        {
            EquipAlien(i, aliens[i]);
            FlagAlienAsOld(aliens[i]);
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

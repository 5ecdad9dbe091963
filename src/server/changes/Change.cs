using Microsoft.Extensions.Logging;
using Vantrel.Online;
using Vell.Framework.Data;
using Vell.Game.Model;
using Vell.Game.Profile;
using Vell.Server.Players;
using Vell.Server.Rules;
using Vell.Server.Storage;

namespace Vell.Server.Changes;

/// <summary>A modification of a profile while it is being applied, with the requested changes and the response so far.</summary>
sealed class Change(Database database, string account, ServerOptions options, GameRules rules, DateTime now, ProfileModificationReason reason, IDataContainer requestedChanges,
    ILogger logger)
{
    /// <summary>In bytes, for a new hero, alien or crystal. Real ones are smaller.</summary>
    const int LargestNewItem = 400;

    /// <summary>What is left of the currencies that this modification removes, after the prices paid so far.</summary>
    readonly Dictionary<CurrencyType, long> unspent = [];

    public Database Database => database;
    public string Account => account;
    public ServerOptions Options => options;
    public GameRules Rules => rules;
    public DateTime Now => now;
    public ProfileModificationReason Reason => reason;
    public IDataContainer RequestedChanges => requestedChanges;
    public ILogger Logger => logger;
    public PlayerProfile Profile { get; } = new(database, account);
    public MutableDataContainer Response { get; } = new();

    /// <summary>Applies an entry, then adds it to the response with all values that were set meanwhile.</summary>
    public void Apply(string key, IMutableDataContainer entry, Action<Change, IMutableDataContainer> apply)
    {
        apply(this, entry);
        var responseEntry = ProfileRequestItemHelper.CreateNewContainerInObjList(key, Response);
        foreach (string valueKey in entry.GetKeys()) responseEntry.SetValue(valueKey, entry.GetDataValue(valueKey)!);
    }

    /// <summary>Returns the player's record with this ID. Refuses the change if there is none.</summary>
    public MutableDataContainer Get(string kind, string id) => Profile.Find(kind, id) ?? throw RefusedChangeException.Illegal($"there is no '{id}' in {kind}");

    public void AddNew(string kind, string id, IDataContainer data)
    {
        if (id.Length == 0 || Profile.Find(kind, id) != null) throw RefusedChangeException.Illegal($"the ID '{id}' is empty or already exists in {kind}");
        if (PlayerProfile.GetSize(id, data) > LargestNewItem) throw RefusedChangeException.Malformed($"'{id}' in {kind} is larger than {LargestNewItem} bytes");
        Profile.Save(kind, id, data);
    }

    /// <summary>
    /// Stores data whose content the game defines. Only here can a change be refused because of the profile's size, and only if it makes the
    /// profile larger.
    /// </summary>
    public void SaveWithinLimits(string kind, string id, IDataContainer data)
    {
        int size = PlayerProfile.GetSize(id, data), growth = size - Profile.GetSize(kind, id);
        if (growth > 0 && (size > options.LargestThing || Profile.GetSize() + growth > options.LargestProfile))
            throw RefusedChangeException.Illegal($"{size} bytes in {kind} exceed {nameof(ServerOptions.LargestThing)} or {nameof(ServerOptions.LargestProfile)}");
        Profile.Save(kind, id, data);
    }

    /// <summary>Returns the changed amount. Refuses the change if the result is negative or above <see cref="ServerOptions.HighestAmount"/>.</summary>
    public int AddChecked(long amount, long delta) => amount + delta is var sum && sum >= 0 && sum <= options.HighestAmount
        ? (int)sum : throw RefusedChangeException.Illegal($"{amount} + {delta} isn't between 0 and {options.HighestAmount}");

    /// <summary>Pays one of the alternative prices from the currencies that this modification removes.</summary>
    public void Pay(params ReadOnlySpan<Currency> prices)
    {
        foreach (var price in prices)
        {
            if (!unspent.TryGetValue(price.Type, out long remaining)) remaining = GetRequestedDeduction(price.Type);
            if (remaining < price.Amount) continue;
            unspent[price.Type] = remaining - price.Amount;
            return;
        }
        throw RefusedChangeException.Illegal($"the price of {prices[0].Amount} {prices[0].Type} isn't paid");
    }

    long GetRequestedDeduction(CurrencyType type) => -(requestedChanges.GetDataContainerListValue("removedCurrency") ?? [])
        .Where(entry => entry.GetStringValue("currencyType") == CurrencySerializationHelper.ConvertToSafeString(type)).Sum(static entry => (long)entry.RequireNumber("deltaAmount", most: -1));
}

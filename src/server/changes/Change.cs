using Microsoft.Extensions.Logging;
using Vantrel.Online;
using Vell.Framework.Data;
using Vell.Game.Model;
using Vell.Game.Profile;
using Vell.Server.Players;
using Vell.Server.Rules;
using Vell.Server.Storage;

namespace Vell.Server.Changes;

/// <summary>One modification of a profile while it is applied: what was asked for, and the answer as it grows.</summary>
sealed class Change(Database database, string account, ServerOptions options, GameRules rules, DateTime now, ProfileModificationReason reason, IDataContainer asked,
    ILogger logger)
{
    /// <summary>In bytes, for a hero, an alien or a loot box as it comes: more than any has.</summary>
    const int LargestPrize = 400;

    readonly Dictionary<CurrencyType, long> unspent = [];

    public Database Database => database;
    public string Account => account;
    public ServerOptions Options => options;
    public GameRules Rules => rules;
    public DateTime Now => now;
    public ProfileModificationReason Reason => reason;
    public IDataContainer RequestedChanges => asked;
    public ILogger Logger => logger;
    public PlayerProfile Profile { get; } = new(database, account);
    public MutableDataContainer Answer { get; } = new();

    /// <summary>Applies an entry and answers with it and with what that adds.</summary>
    public void Apply(string key, IMutableDataContainer entry, Action<Change, IMutableDataContainer> apply)
    {
        apply(this, entry);
        var answer = ProfileRequestItemHelper.CreateNewContainerInObjList(key, Answer);
        foreach (string word in entry.GetKeys()) answer.SetValue(word, entry.GetDataValue(word)!);
    }

    /// <summary>What the player owns under this id.</summary>
    public MutableDataContainer Get(string kind, string id) => Profile.Find(kind, id) ?? throw RefusedChangeException.Illegal($"there is no '{id}' in {kind}");

    public void AddNew(string kind, string id, IDataContainer thing)
    {
        if (id.Length == 0 || Profile.Find(kind, id) != null) throw RefusedChangeException.Illegal($"'{id}' can't be new in {kind}");
        if (PlayerProfile.GetSize(id, thing) > LargestPrize) throw RefusedChangeException.Malformed($"there is more to '{id}' than to anything in {kind}");
        Profile.Save(kind, id, thing);
    }

    /// <summary>Keeps what the game shapes as it likes. Only here a profile can be too large, and only for what makes it larger.</summary>
    public void SaveWithinLimits(string kind, string id, IDataContainer thing)
    {
        int size = PlayerProfile.GetSize(id, thing), growth = size - Profile.GetSize(kind, id);
        if (growth > 0 && (size > options.LargestThing || Profile.GetSize() + growth > options.LargestProfile))
            throw RefusedChangeException.Illegal($"there is no room for {size} bytes in {kind}");
        Profile.Save(kind, id, thing);
    }

    /// <summary>An amount after a change; never below 0 nor beyond all reason.</summary>
    public int AddChecked(long amount, long delta) => amount + delta is var sum && sum >= 0 && sum <= options.HighestAmount
        ? (int)sum : throw RefusedChangeException.Illegal($"{amount} and {delta} make {sum}");

    /// <summary>Takes one of the prices out of the currency that this modification gives up.</summary>
    public void Pay(params ReadOnlySpan<Currency> prices)
    {
        foreach (var price in prices)
        {
            if (!unspent.TryGetValue(price.Type, out long left)) left = GetRequestedDeduction(price.Type);
            if (left < price.Amount) continue;
            unspent[price.Type] = left - price.Amount;
            return;
        }
        throw RefusedChangeException.Illegal($"{prices[0].Amount} {prices[0].Type} are not paid");
    }

    long GetRequestedDeduction(CurrencyType type) => -(asked.GetDataContainerListValue("removedCurrency") ?? [])
        .Where(entry => entry.GetStringValue("currencyType") == CurrencySerializationHelper.ConvertToSafeString(type)).Sum(static entry => (long)entry.Number("deltaAmount", most: -1));
}

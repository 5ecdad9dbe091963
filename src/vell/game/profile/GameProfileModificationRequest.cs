using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>One change to the player's profile: its reason, its items and later the server's response. A request is sent only once.</summary>
public sealed class GameProfileModificationRequest(
    ProfileModificationReason reason, IOrderedProfileResponseItemsParser<IGameProfileModResponseItem> parser) : IProfileModificationRequest
{
    readonly Deferred<GameProfileModificationResponse> responsePromise = new();

    public ProfileModificationReason Reason => reason;
    string IProfileModificationRequest.Reason => reason.ToString();
    public ProfileItemCollection<IGameProfileModRequestItem> Items { get; } = new();

    /// <summary>Null until the server's response has arrived or the request has failed.</summary>
    public GameProfileModificationResponse? Response { get; private set; }

    /// <summary>The number of this change, by which the server recognises duplicates. 0 until the request is queued.</summary>
    public int ModificationIndex { get; private set; }

    /// <summary>Settled once the response has been applied to the player's inventory.</summary>
    public IPromise<GameProfileModificationResponse> ResponsePromise => responsePromise;
    IPromise IProfileModificationRequest.ResponsePromise => responsePromise;

    public void SetModificationIndex(int modificationIndex) => ModificationIndex = modificationIndex;

    /// <summary>Skips an invalid item and logs a warning.</summary>
    public void AddItem(IGameProfileModRequestItem item)
    {
        if (item.IsValid) Items.AddItem(item);
        else Snitch.LogWarning("Tried to add invalid request item: " + item);
    }

    /// <summary>Adds the amount to the player's currency, or removes it if it is negative.</summary>
    public void AddCurrencyDelta(CurrencyType currencyType, int deltaAmount)
    {
        if (deltaAmount > 0) AddItem(new ProfileRequestItemAddCurrency(currencyType, deltaAmount));
        if (deltaAmount < 0) AddItem(new ProfileRequestItemRemoveCurrency(currencyType, deltaAmount));
    }

    /// <summary>Returns the amount to add minus the amount to remove.</summary>
    public int GetCurrencyDelta(CurrencyType currencyType) => ProfileItemCurrency.SumDeltas(Items.EnumerateAll(), currencyType);

    public void SerializeRequestItemsInto(IMutableDataContainer rootContainer)
    {
        foreach (var item in Items.EnumerateAll()) item.SerializeIntoRootContainer(rootContainer);
    }

    public void HandleSystemError(int statusCode) => Response = new(statusCode);

    public bool TryParseResponseItems(IDataContainer responseContainer, out int numErrors)
    {
        var result = parser.ParseResponseContainer(responseContainer);
        numErrors = result.OrderedFailedItems.Count;
        var items = new ProfileItemCollection<IGameProfileModResponseItem>();
        foreach (var entry in result.OrderedParsedItems) items.AddItems(entry.Items);
        Response = result.WasSuccessful ? new(items) : new((int)ProfileStatusCode.UpdateProfile_FailedToParseResponse, items);
        return result.WasSuccessful;
    }

    /// <summary>Must only be called by the code that has applied the response.</summary>
    public void ResolveResponsePromise() => responsePromise.Resolve(Response!);

    public void RejectResponsePromise() =>
        responsePromise.Reject(new RequestFailedException(Response?.StatusCode ?? (int)ProfileStatusCode.Unknown));

    public override string ToString()
    {
        var changes = new MutableDataContainer();
        SerializeRequestItemsInto(changes);
        string code = Response == null ? "" : $"; code: {Response.StatusCode}";
        return $"Request reason: {reason}{code}; items: {changes.ToJSON()}";
    }
}

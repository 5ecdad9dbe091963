using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;
using Vell.Framework.Online;

namespace Vell.Game.Profile;

/// <summary>One change of the player's profile: a reason, what is to change, and later the server's answer. It is sent once.</summary>
public sealed class GameProfileModificationRequest(
    ProfileModificationReason reason, IOrderedProfileResponseItemsParser<IGameProfileModResponseItem> parser) : IProfileModificationRequest
{
    readonly Deferred<GameProfileModificationResponse> responsePromise = new();

    public ProfileModificationReason Reason => reason;
    string IProfileModificationRequest.Reason => reason.ToString();
    public ProfileItemCollection<IGameProfileModRequestItem> Items { get; } = new();

    /// <summary>Null until the server has answered or the request was given up.</summary>
    public GameProfileModificationResponse? Response { get; private set; }
    public int ModificationIndex { get; private set; }

    /// <summary>Settles once the answer has been applied to the player's collection.</summary>
    public IPromise<GameProfileModificationResponse> ResponsePromise => responsePromise;
    IPromise IProfileModificationRequest.ResponsePromise => responsePromise;

    public void SetModificationIndex(int modIndex) => ModificationIndex = modIndex;

    /// <summary>An invalid item is left out, with a warning.</summary>
    public void AddItem(IGameProfileModRequestItem item)
    {
        if (item.IsValid) Items.AddItem(item);
        else Snitch.LogWarning("Tried to add invalid request item: " + item);
    }

    /// <summary>Gives or takes.</summary>
    public void AddCurrencyDelta(CurrencyType currencyType, int deltaAmount)
    {
        if (deltaAmount > 0) AddItem(new ProfileRequestItemAddCurrency(currencyType, deltaAmount));
        if (deltaAmount < 0) AddItem(new ProfileRequestItemRemoveCurrency(currencyType, deltaAmount));
    }

    /// <inheritdoc cref="GameProfileModificationResponse.GetCurrencyDelta"/>
    public int GetCurrencyDelta(CurrencyType currencyType) => ProfileItemCurrency.SumDeltas(Items.EnumerateAll(), currencyType);

    public void SerializeRequestItemsInto(IMutableDataContainer mdc)
    {
        foreach (var item in Items.EnumerateAll()) item.SerializeIntoRootContainer(mdc);
    }

    public void HandleSystemError(int statusCode) => Response = new(statusCode);

    public bool TryParseResponseItems(IDataContainer dcResponse, out int numErrors)
    {
        var parsed = parser.ParseResponseContainer(dcResponse);
        numErrors = parsed.OrderedFailedItems.Count;
        var items = new ProfileItemCollection<IGameProfileModResponseItem>();
        foreach (var entry in parsed.OrderedParsedItems) items.AddItems(entry.Items);
        Response = parsed.WasSuccessful ? new(items) : new((int)ProfileStatusCode.UpdateProfile_FailedToParseResponse, items);
        return parsed.WasSuccessful;
    }

    /// <summary>Only who has applied the answer may call it.</summary>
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

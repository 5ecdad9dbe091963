using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>
/// A modification request for games that don't define their own class. It parses the response in the server's order, and its promise resolves as
/// soon as that is done. Sorted by modification index. Not used by the game.
/// </summary>
public sealed class StandardProfileModificationRequest<TRequestItem, TResponseItem>(
    string reason, IProfileResponseItemTypeParser<TResponseItem> parser) : IProfileModificationRequest<TRequestItem, TResponseItem>, IComparable
    where TRequestItem : class, IProfileModRequestItem where TResponseItem : class
{
    readonly Deferred _responsePromise = new();

    public int ModificationIndex { get; private set; }

    /// <summary>The status code with which the request failed, or 0.</summary>
    public int StatusCode { get; private set; }
    public string Reason => reason;
    public IPromise ResponsePromise => _responsePromise;
    public ProfileItemCollection<TRequestItem> RequestItems { get; init; } = new();
    public ProfileItemCollection<TResponseItem> ResponseItems { get; private set; } = new();

    public void SetModificationIndex(int modIndex) => ModificationIndex = modIndex;

    public void SerializeRequestItemsInto(IMutableDataContainer changes)
    {
        foreach (var item in RequestItems.EnumerateAll()) item.SerializeIntoRootContainer(changes);
    }

    public bool TryParseResponseItems(IDataContainer response, out int numErrors)
    {
        numErrors = 0;
        ResponseItems = new();    // discards the items of an earlier malformed response
        foreach (string key in response.GetKeys())
        {
            var items = parser.ParseResponseDataValue(key, response.GetDataValue(key)!, out bool success);
            if (success)
            {
                ResponseItems.AddItems(items);
                continue;
            }
            Snitch.LogError("Failed to parse response items for key: " + key);
            numErrors++;
        }
        if (numErrors > 0) return false;
        _responsePromise.Resolve();
        return true;
    }

    public int CompareTo(object? obj) => obj switch
    {
        null => 1,
        IProfileModificationRequest other => ModificationIndex.CompareTo(other.ModificationIndex),
        _ => throw new ArgumentException("Object is not IProfileModificationRequest"),
    };

    public void HandleSystemError(int statusCode)
    {
        StatusCode = statusCode;
        _responsePromise.Reject(new RequestFailedException(statusCode));
    }
}

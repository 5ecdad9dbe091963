using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>A numbered modification of the player's online profile that can be sent to the server.</summary>
public interface IProfileModificationRequest
{
    /// <summary>0 until the request is queued.</summary>
    int ModificationIndex { get; }
    void SetModificationIndex(int modIndex);
    string Reason { get; }

    /// <summary>Resolved or rejected by the request itself.</summary>
    IPromise ResponsePromise { get; }
    void SerializeRequestItemsInto(IMutableDataContainer changes);

    /// <summary>Called when the request has failed for good.</summary>
    void HandleSystemError(int statusCode);

    /// <summary>Returns false if any part of the response couldn't be parsed.</summary>
    bool TryParseResponseItems(IDataContainer response, out int numErrors);
}

/// <summary>Not used by the game.</summary>
public interface IProfileModificationRequest<TRequestItem, TResponseItem> : IProfileModificationRequest
    where TRequestItem : class where TResponseItem : class
{
    ProfileItemCollection<TRequestItem> RequestItems { get; }
    ProfileItemCollection<TResponseItem> ResponseItems { get; }
}

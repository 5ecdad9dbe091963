using Kestra.Vantrel.Util.Promise;
using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>One numbered change of the player's online profile, ready for its way to the server.</summary>
public interface IProfileModificationRequest
{
    /// <summary>0 until the request is queued.</summary>
    int ModificationIndex { get; }
    void SetModificationIndex(int modIndex);
    string Reason { get; }

    /// <summary>The request settles it itself.</summary>
    IPromise ResponsePromise { get; }
    void SerializeRequestItemsInto(IMutableDataContainer mdc);

    /// <summary>The request was given up.</summary>
    void HandleSystemError(int statusCode);

    /// <summary>False when any part of the answer could not be read.</summary>
    bool TryParseResponseItems(IDataContainer dcResponse, out int numErrors);
}

public interface IProfileModificationRequest<TRequestItem, TResponseItem> : IProfileModificationRequest
    where TRequestItem : class where TResponseItem : class
{
    ProfileItemCollection<TRequestItem> RequestItems { get; }
    ProfileItemCollection<TResponseItem> ResponseItems { get; }
}

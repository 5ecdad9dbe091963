using Kestra.Vantrel.Util.Promise;

namespace Vell.Framework.Online;

/// <summary>A request that was handed over for sending.</summary>
public sealed class SessionRequest(IPromise responsePromise)
{
    /// <summary>Settles with the final response, after all attempts.</summary>
    public IPromise ResponsePromise { get; } = responsePromise;
}

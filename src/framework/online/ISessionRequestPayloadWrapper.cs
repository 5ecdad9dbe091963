using Vell.Framework.Data;

namespace Vell.Framework.Online;

public interface ISessionRequestPayloadWrapper
{
    IMutableDataContainer WrapPayloadForTransmission(IMutableDataContainer requestData);
}

public interface ISessionRequestPayloadUnwrapper
{
    /// <summary>Returns false and sets <see cref="SystemStatusCode.SessionFailure_MalformedResponse"/> if the response can't be read.</summary>
    /// <param name="responseData">Null if the response can't be read or contains only a status code.</param>
    bool TryExtractResponsePayload(IDataContainer wrappedResponse, out IDataContainer? responseData, out int statusCode);
}

using Vell.Framework.Data;

namespace Vell.Framework.Online;

/// <summary>Adds what the server needs to the data of a request, such as the user ID, and encrypts it if necessary.</summary>
public interface ISessionRequestPayloadWrapper
{
    IMutableDataContainer WrapPayloadForTransmission(IMutableDataContainer requestData);
}

/// <summary>Extracts the data from a response of the server.</summary>
public interface ISessionRequestPayloadUnwrapper
{
    /// <summary>Returns false and sets <see cref="SystemStatusCode.SessionFailure_MalformedResponse"/> if the response can't be read.</summary>
    /// <param name="responseData">Null if the response can't be read or contains only a status code.</param>
    bool TryExtractResponsePayload(IDataContainer wrappedResponse, out IDataContainer? responseData, out int statusCode);
}

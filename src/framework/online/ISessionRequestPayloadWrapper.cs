using Vell.Framework.Data;

namespace Vell.Framework.Online;

public interface ISessionRequestPayloadWrapper
{
    IMutableDataContainer WrapPayloadForTransmission(IMutableDataContainer requestData);
}

public interface ISessionRequestPayloadUnwrapper
{
    /// <summary>False for an answer that makes no sense, with <see cref="SystemStatusCode.SessionFailure_MalformedResponse"/>.</summary>
    /// <param name="responseData">Null also when the answer has a status and nothing else.</param>
    bool TryExtractResponsePayload(IDataContainer wrappedResponse, out IDataContainer? responseData, out int statusCode);
}

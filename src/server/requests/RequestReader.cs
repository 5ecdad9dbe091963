using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>
/// Reads requests that anybody may send. Parsed JSON takes up to sixty times its length in memory, so the number of values is limited, and only
/// a few large requests are processed at a time.
/// </summary>
sealed class RequestReader
{
    /// <summary>In bytes, for requests without a session, which contain little data.</summary>
    public const int MaxLengthWithoutSession = 8_000;

    /// <summary>The maximum number of JSON values in a request. No honest game sends so many.</summary>
    const int MaxValues = 50_000;

    /// <summary>In bytes. Players with a good connection never send so much at once.</summary>
    const int LargeRequestLength = 16_000;

    readonly WorkLimiter largeRequestLimiter = new(count: 2);

    /// <summary>
    /// Reads the request and returns the response that the function creates. A large request occupies a place of the limiter only until the response
    /// is ready, not while a slow client receives it.
    /// </summary>
    /// <param name="maxLength">In bytes. Null for the server's general limit.</param>
    public async Task<IResult> Process(HttpRequest request, Func<IDataContainer, Task<string>> createResponse, long? maxLength = null)
    {
        using var body = await Receive(request, maxLength);
        using var limiterPlace = body.Length > LargeRequestLength ? await largeRequestLimiter.Take(request.HttpContext.RequestAborted) : null;
        string text = Encoding.UTF8.GetString(body.GetBuffer(), 0, (int)body.Length);
        return Results.Text(await createResponse(Parse(text) ?? throw new BadHttpRequestException("The request isn't valid JSON")), "application/json");
    }

    /// <summary>Null if the text isn't a JSON object or has too many values.</summary>
    public static MutableDataContainer? Parse(string json) => HasTooManyValues(json) ? null : MutableDataContainer.JSONToMutableDataContainer(json);

    static async Task<MemoryStream> Receive(HttpRequest request, long? maxLength)
    {
        if (maxLength != null) request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = maxLength;
        var body = new MemoryStream();
        try
        {
            await request.Body.CopyToAsync(body, request.HttpContext.RequestAborted);
            return body;
        }
        catch (IOException error) when (error is not BadHttpRequestException)
        {
            throw new BadHttpRequestException("The request is incomplete", error);
        }
    }

    /// <summary>Counts the characters that precede values. Every value follows one of them, unless it is the only one.</summary>
    static bool HasTooManyValues(string json)
    {
        int valueCount = 0;
        bool isInString = false;
        for (int i = 0; i < json.Length; i++)
        {
            if (json[i] == '"') isInString = !isInString;
            else if (isInString && json[i] == '\\') i++;
            else if (!isInString && json[i] is ',' or '{' or '[' && ++valueCount > MaxValues) return true;
        }
        return false;
    }
}

using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Vell.Framework.Data;
using Vell.Server.Players;

namespace Vell.Server.Requests;

/// <summary>
/// Takes in what anybody may send. Text that is understood takes up to sixty times its length in memory, so it holds only so many values, and
/// large ones are worked on a few at a time.
/// </summary>
sealed class RequestReader
{
    /// <summary>In bytes, for games without a session: they have little to say.</summary>
    public const int LongestWithoutSession = 8_000;

    /// <summary>The longest request of an honest game has fewer.</summary>
    const int MostValues = 50_000;

    /// <summary>In bytes. Who plays with a good line never sends so much at once.</summary>
    const int Large = 16_000;

    readonly WorkLimiter limiterForLarge = new(2);

    /// <summary>Its place is free again when the answer is ready: how fast that is fetched is up to others.</summary>
    public async Task<IResult> Answer(HttpRequest request, Func<IDataContainer, Task<string>> answer, long? longest = null)
    {
        using var body = await Receive(request, longest);
        using var place = body.Length > Large ? await limiterForLarge.Take(request.HttpContext.RequestAborted) : null;
        string text = Encoding.UTF8.GetString(body.GetBuffer(), 0, (int)body.Length);
        return Results.Text(await answer(Parse(text) ?? throw new BadHttpRequestException("The request is no JSON")), "application/json");
    }

    /// <summary>Null for what is no container, or too many.</summary>
    public static MutableDataContainer? Parse(string json) => HasTooManyValues(json) ? null : MutableDataContainer.JSONToMutableDataContainer(json);

    static async Task<MemoryStream> Receive(HttpRequest request, long? longest)
    {
        if (longest != null) request.HttpContext.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = longest;
        var body = new MemoryStream();
        try
        {
            await request.Body.CopyToAsync(body, request.HttpContext.RequestAborted);
            return body;
        }
        catch (IOException error) when (error is not BadHttpRequestException)
        {
            throw new BadHttpRequestException("The request has no end", error);
        }
    }

    /// <summary>Every value stands behind one of these signs, or is the only one.</summary>
    static bool HasTooManyValues(string json)
    {
        int values = 0;
        bool isText = false;
        for (int i = 0; i < json.Length; i++)
        {
            if (json[i] == '"') isText = !isText;
            else if (isText && json[i] == '\\') i++;
            else if (!isText && json[i] is ',' or '{' or '[' && ++values > MostValues) return true;
        }
        return false;
    }
}

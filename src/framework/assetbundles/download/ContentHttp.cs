using System.Net;
using System.Net.Http.Headers;
using Vell.Framework.Online;

namespace Vell.Framework.AssetBundles;

/// <summary>Sends requests to content hosts, over https or to this machine. They time out after 30 seconds without data.</summary>
static class ContentHttp
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    /// <summary>Downloads a small response, which has to be complete within a minute.</summary>
    /// <param name="maxLength">In bytes. A longer response is an error.</param>
    public static async Task<byte[]> Get(string address, IReadOnlyDictionary<string, string> headers, int maxLength, CancellationToken cancellation = default)
    {
        using var timer = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        timer.CancelAfter(TimeSpan.FromMinutes(1));
        var content = new MemoryStream();
        try
        {
            await Receive(address, headers, content, maxLength, timer.Token);
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            throw new TimeoutException("the download took longer than a minute");
        }
        return content.ToArray();
    }

    /// <summary>Appends the response to the stream. If the stream already has content, requests only the rest.</summary>
    /// <param name="maxLength">The largest length of the whole stream, in bytes. A longer response is an error.</param>
    public static async Task Receive(
        string address, IReadOnlyDictionary<string, string> headers, Stream content, long maxLength, CancellationToken cancellation, Action? onReceived = null)
    {
        using var timer = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        timer.CancelAfter(timeout);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, SecureAddress.Check(address));
            foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
            if (content.Length > 0) request.Headers.Range = new RangeHeaderValue(content.Length, null);

            using var response = await ServerHttp.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, timer.Token);
            // The existing content doesn't fit the host's file: the next call starts from the beginning.
            if (response.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable) content.SetLength(0);
            response.EnsureSuccessStatusCode();
            // Hosts that don't support range requests send everything from the start.
            if (response.Content.Headers.ContentRange?.From != content.Length) content.SetLength(0);
            content.Position = content.Length;

            await using var body = await response.Content.ReadAsStreamAsync(timer.Token);
            byte[] buffer = new byte[80 * 1024];
            while (await body.ReadAsync(buffer, timer.Token) is > 0 and var count)
            {
                if (content.Length + count > maxLength) throw new InvalidDataException($"the response is longer than {maxLength} bytes");
                await content.WriteAsync(buffer.AsMemory(0, count), timer.Token);
                onReceived?.Invoke();
                timer.CancelAfter(timeout);
            }
        }
        catch (OperationCanceledException) when (!cancellation.IsCancellationRequested)
        {
            throw new TimeoutException($"no response for {timeout.TotalSeconds} seconds");
        }
    }
}

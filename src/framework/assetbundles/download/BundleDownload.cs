namespace Vell.Framework.AssetBundles;

/// <summary>
/// Downloads one bundle into the cache. An interrupted download is resumed where it stopped, even after a restart. The result is accepted
/// only if its hash matches the manifest.
/// </summary>
sealed class BundleDownload(BundleCache cache, string address, IReadOnlyDictionary<string, string> headers, string name, BundleHash hash, long size)
{
    const int MaxAttempts = 5;

    long received;

    /// <summary>Thread-safe. Includes bytes that were received in an earlier session.</summary>
    public ulong BytesReceived => (ulong)Interlocked.Read(ref received);

    public async Task<byte[]> Run(CancellationToken cancellation)
    {
        byte[] content;
        string partPath;
        await using (var partFile = cache.OpenPart(name, hash))
        {
            partPath = partFile.Name;
            content = await Receive(partFile, cancellation);
        }
        try
        {
            cache.Store(partPath, content, name, hash);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The downloaded bundle can still be used. The next session downloads it again.
        }
        return content;
    }

    async Task<byte[]> Receive(FileStream partFile, CancellationToken cancellation)
    {
        CountReceived();
        for (int attempt = 1; ; attempt++)
        {
            long lengthBefore = partFile.Length;
            try
            {
                if (partFile.Length < size) await ContentHttp.Receive(address, headers, partFile, size, cancellation, CountReceived);
            }
            catch (Exception error) when (error is IOException or HttpRequestException or TimeoutException && partFile.Length > lengthBefore && attempt < MaxAttempts)
            {
                // Tries again only because this attempt has received data. Without any, the host is probably unreachable.
                continue;
            }
            byte[] content = new byte[partFile.Length];
            partFile.Position = 0;
            await partFile.ReadExactlyAsync(content, cancellation);
            if (BundleHash.Of(content) == hash) return content;

            partFile.SetLength(0);
            // An earlier attempt may have left corrupted data: starts again from the beginning, unless this attempt did so already.
            if (lengthBefore == 0) throw new InvalidDataException("the content is damaged");
        }

        void CountReceived() => Interlocked.Exchange(ref received, partFile.Length);
    }
}

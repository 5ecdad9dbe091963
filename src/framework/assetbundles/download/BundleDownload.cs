namespace Vell.Framework.AssetBundles;

/// <summary>
/// Brings one bundle into the cache. A cut connection is taken up again where it broke, in this run or the next, and nothing gets in
/// whose content is not what the manifest announced.
/// </summary>
sealed class BundleDownload(BundleCache cache, string address, IReadOnlyDictionary<string, string> headers, string name, BundleHash hash, long size)
{
    const int MostAttempts = 5;

    long received;

    /// <summary>Readable from any thread; what an earlier run received counts as well.</summary>
    public ulong BytesReceived => (ulong)Interlocked.Read(ref received);

    public async Task<byte[]> Run(CancellationToken cancel)
    {
        byte[] content;
        string file;
        await using (var part = cache.OpenPart(name, hash))
        {
            file = part.Name;
            content = await Receive(part, cancel);
        }
        try
        {
            cache.Store(file, content, name, hash);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It can be used all the same; the next run downloads it again.
        }
        return content;
    }

    async Task<byte[]> Receive(FileStream part, CancellationToken cancel)
    {
        CountReceived();
        for (int attempt = 1; ; attempt++)
        {
            long before = part.Length;
            try
            {
                if (part.Length < size) await ContentHttp.Receive(address, headers, part, size, cancel, CountReceived);
            }
            catch (Exception e) when (e is IOException or HttpRequestException or TimeoutException && part.Length > before && attempt < MostAttempts)
            {
                continue;
            }
            byte[] content = new byte[part.Length];
            part.Position = 0;
            await part.ReadExactlyAsync(content, cancel);
            if (BundleHash.Of(content) == hash) return content;

            part.SetLength(0);
            // The damage may lie in what an earlier attempt left: once more from the beginning.
            if (before == 0) throw new InvalidDataException("the content is damaged");
        }

        void CountReceived() => Interlocked.Exchange(ref received, part.Length);
    }
}

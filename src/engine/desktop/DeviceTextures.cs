using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>
/// The driver's copies of the textures. They are created when first drawn. Unused ones may be released to save memory, and are created again
/// when needed. Files are decoded on other threads, so textures that weren't prepared appear some frames later than the rest. Only
/// the first frame, the first one in another window size, and captured frames wait for all textures.
/// </summary>
sealed class DeviceTextures(GraphicsDevice device)
{
    /// <summary>A texture counts as unused if it wasn't drawn for this many frames.</summary>
    const int FramesUntilUnused = 300;

    // A mipmap bias towards the larger level, so that outlines stay crisp.
    const float Sharpness = -.5f;
    public static readonly SamplerState Clamping = Sampler(TextureAddressMode.Clamp), Wrapping = Sampler(TextureAddressMode.Wrap);

    /// <summary>The bytes of prepared textures that can be uploaded in one frame without a noticeable delay.</summary>
    const int PreparedBytesPerFrame = 8 << 20;

    /// <summary>The driver's copy of a texture. The texture's DeviceData holds it or, while the file is being read, the task that does so.</summary>
    sealed class Entry(Texture owner, Texture2D deviceTexture)
    {
        public readonly WeakReference<Texture> Owner = new(owner);
        public readonly string? Path = (owner as FileTexture)?.Path;
        public readonly Texture2D DeviceTexture = deviceTexture;
        public readonly long Bytes = deviceTexture.LevelCount > 1 ? Mipmaps.TotalBytes(deviceTexture.Width, deviceTexture.Height) : deviceTexture.Width * 4L * deviceTexture.Height;
        public int LastFrame;
    }

    /// <summary>A decoded image with its mipmaps, in unmanaged memory.</summary>
    readonly record struct Pixels(string Path, SKData Data, int Width, int Height);

    readonly List<Entry> entries = [];
    readonly List<FileTexture> preparing = [];

    /// <summary>A buffer for rows that are being uploaded to the driver.</summary>
    readonly byte[] rows = new byte[1 << 18];
    readonly Texture2D transparentPixel = MakePixel(device, Microsoft.Xna.Framework.Color.Transparent);
    int frame;
    bool waitsForFiles;

    /// <summary>
    /// Uploads everything that this frame shows for the first time or that has changed. Files are read in parallel. Must run before anything
    /// is drawn, because changing a texture waits for everything that was drawn with it.
    /// </summary>
    public void BeginFrame(RenderFrame renderFrame)
    {
        frame++;
        foreach (var texture in renderFrame.TexturesToPrepare)
        {
            // Marks a texture that is still loaded as used, so that it isn't released just before it is needed.
            if (texture.DeviceData is Entry entry) entry.LastFrame = frame;
            else if (TryBeginReading(texture)) preparing.Add(texture);
        }
        renderFrame.TexturesToPrepare.Clear();
        waitsForFiles = frame == 1 || renderFrame.Capture != null;
        for (int i = 0; i < renderFrame.PassCount; i++) Prefetch(renderFrame[i].List);
        for (int i = 0; i < renderFrame.PassCount; i++)
            foreach (ref readonly var batch in renderFrame[i].List.Batches)
                // What is drawn into a texture waits for its files, too, so that it is complete from its first frame on.
                if (waitsForFiles || renderFrame[i].Target != null || !IsBeingRead(batch.Texture)) Get(batch.Texture);
        UploadPrepared();
        if (frame % FramesUntilUnused == 0) ReleaseUnused();
    }

    void Prefetch(DrawList list)
    {
        foreach (ref readonly var batch in list.Batches)
        {
            if (batch.Texture is not FileTexture texture) continue;
            if (texture.DeviceData is Entry entry && entry.Path != texture.Path)
            {
                // After a change of the window's size all textures come from other files. Waits for them, so that the screen never appears
                // without textures.
                waitsForFiles = true;
                Release(entries.IndexOf(entry));
            }
            TryBeginReading(texture);
        }
    }

    /// <summary>Returns the texture to draw with in this frame. It is transparent while the file is still being read.</summary>
    public Texture2D GetOrPlaceholder(Texture texture) => IsBeingRead(texture) ? transparentPixel : Get(texture);

    Texture2D Get(Texture texture)
    {
        if (texture.DeviceData is not Entry entry) entry = Add(texture, Make(texture));
        entry.LastFrame = frame;
        if (texture is PixelTexture { ChangedTop: var top, ChangedBottom: var bottom } pixels && top < bottom)
        {
            Upload(pixels, entry.DeviceTexture, top, bottom);
            (pixels.ChangedTop, pixels.ChangedBottom) = (0, 0);
        }
        return entry.DeviceTexture;
    }

    public RenderTarget2D GetTarget(RenderTexture texture) => (RenderTarget2D)Get(texture);

    static SamplerState Sampler(TextureAddressMode mode) =>
        new() { Filter = TextureFilter.Linear, AddressU = mode, AddressV = mode, MipMapLevelOfDetailBias = Sharpness };

    Entry Add(Texture texture, Texture2D deviceTexture)
    {
        var entry = new Entry(texture, deviceTexture) { LastFrame = frame };
        entries.Add(entry);
        texture.DeviceData = entry;
        return entry;
    }

    Texture2D Make(Texture texture) => texture switch
    {
        FileTexture file => Load(file),
        RenderTexture => new RenderTarget2D(device, texture.Width, texture.Height, false, SurfaceFormat.Color, DepthFormat.None, 0,
            RenderTargetUsage.PreserveContents),
        _ => MakeEmpty((PixelTexture)texture),
    };

    Texture2D MakeEmpty(PixelTexture texture)
    {
        texture.MarkChanged(0, texture.Height);
        return new(device, texture.Width, texture.Height);
    }

    static void Upload(PixelTexture texture, Texture2D deviceTexture, int top, int bottom)
    {
        top = Math.Max(top, 0);
        bottom = Math.Min(bottom, texture.Height);
        int rowBytes = texture.Width * 4;
        deviceTexture.SetData(0, new(0, top, texture.Width, bottom - top), texture.Pixels, top * rowBytes, (bottom - top) * rowBytes);
    }

    Texture2D Upload(Pixels pixels)
    {
        var deviceTexture = new Texture2D(device, pixels.Width, pixels.Height, mipmap: true, SurfaceFormat.Color);
        var remaining = pixels.Data.AsSpan();
        for (int level = 0; level < deviceTexture.LevelCount; level++)
        {
            int width = Math.Max(pixels.Width >> level, 1), height = Math.Max(pixels.Height >> level, 1);
            int rowsPerUpload = rows.Length / (width * 4);
            for (int top = 0; top < height; top += rowsPerUpload)
            {
                int count = Math.Min(rowsPerUpload, height - top), bytes = count * width * 4;
                remaining[..bytes].CopyTo(rows);
                remaining = remaining[bytes..];
                deviceTexture.SetData(level, new(0, top, width, count), rows, 0, bytes);
            }
        }
        pixels.Data.Dispose();
        return deviceTexture;
    }

    static bool IsBeingRead(Texture texture) => texture.DeviceData is Task { IsCompleted: false };

    /// <summary>Starts to read a texture's file. Returns false if it has been read or is being read already.</summary>
    static bool TryBeginReading(FileTexture texture)
    {
        if (texture.DeviceData != null) return false;
        BeginReading(texture);
        return true;
    }

    static void BeginReading(FileTexture texture)
    {
        string path = texture.Path;
        texture.DeviceData = Task.Run(() => Read(path));
    }

    /// <summary>Returns the texture of a file. If it can't be read, an error is logged and the texture is magenta, but the game goes on.</summary>
    Texture2D Load(FileTexture texture)
    {
        TryBeginReading(texture);
        try
        {
            var pixels = ((Task<Pixels>)texture.DeviceData!).GetAwaiter().GetResult();
            if (pixels.Path == texture.Path) return Upload(pixels);
            // The window's size has changed meanwhile, so that another file is needed.
            pixels.Data.Dispose();
            BeginReading(texture);
            return Load(texture);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (World.HasCurrent) World.Current.Log.Error(error.Message, texture);
            return MakePixel(device, Microsoft.Xna.Framework.Color.Magenta);
        }
    }

    /// <summary>
    /// Creates a texture of one pixel. It has to be filled even if it is transparent, because some drivers leave random data in a new
    /// texture.
    /// </summary>
    static Texture2D MakePixel(GraphicsDevice device, Microsoft.Xna.Framework.Color color)
    {
        var pixel = new Texture2D(device, 1, 1);
        pixel.SetData([color]);
        return pixel;
    }

    static unsafe Pixels Read(string path)
    {
        using var codec = SKCodec.Create(path) ?? throw new IOException($"{path} is missing or not a picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var data = SKData.Create(Mipmaps.TotalBytes(info.Width, info.Height));
        var result = codec.GetPixels(info, data.Data);
        if (result != SKCodecResult.Success) throw new IOException($"Can't read {path}: {result}");
        Mipmaps.Add(new((void*)data.Data, (int)data.Size / 4), info.Width, info.Height);
        return new(path, data, info.Width, info.Height);
    }

    void UploadPrepared()
    {
        int bytes = 0;
        for (int i = 0; i < preparing.Count && bytes < PreparedBytesPerFrame; i++)
        {
            var texture = preparing[i];
            if (IsBeingRead(texture)) continue;
            preparing.RemoveAt(i--);
            // A file that can't be read is only an error once it is drawn.
            if (texture.DeviceData is not Task { IsCompletedSuccessfully: true }) continue;
            Get(texture);
            bytes += texture.Width * texture.Height * 4;
        }
    }

    /// <summary>
    /// Releases the copies of textures that no longer exist, and unused copies of textures written by code. Unused copies of files may take
    /// as much memory as all copies in use, which are larger in a larger window; beyond that, they are released, too. Those that are large
    /// and long unused go first: they are mostly backgrounds, while a fighter may come back in the middle of a battle.
    /// </summary>
    public void ReleaseUnused()
    {
        long used = 0, unused = 0;
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            var entry = entries[i];
            bool isCollected = !entry.Owner.TryGetTarget(out var owner);
            // Textures written by code keep their pixels, so their copies can quickly be made again.
            if (isCollected || owner is PixelTexture && IsUnused(entry)) Release(i);
            else if (IsUnused(entry)) unused += entry.Bytes;
            else used += entry.Bytes;
        }
        if (unused <= used) return;
        entries.Sort((a, b) => GetEvictionScore(a).CompareTo(GetEvictionScore(b)));
        for (int i = entries.Count - 1; i >= 0 && unused > used && IsUnused(entries[i]); i--)
        {
            // Only textures from files can be read again.
            if (entries[i].Path == null) continue;
            unused -= entries[i].Bytes;
            Release(i);
        }
    }

    long GetEvictionScore(Entry entry) => entry.Bytes * (frame - entry.LastFrame);

    bool IsUnused(Entry entry) => frame - entry.LastFrame > FramesUntilUnused;

    void Release(int index)
    {
        var entry = entries[index];
        entries.RemoveAt(index);
        if (entry.Owner.TryGetTarget(out var owner)) owner.DeviceData = null;
        entry.DeviceTexture.Dispose();
    }
}

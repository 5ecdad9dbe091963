using System.Buffers;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Vell.Engine;

/// <summary>
/// The driver's copies of the textures: made when first drawn, read again when a file's picture had to make room. Files are decoded on
/// other threads; only a texture that is drawn at once waits for its own.
/// </summary>
sealed class DeviceTextures(GraphicsDevice device)
{
    const long Budget = 512L << 20;
    const int FramesInUse = 600;

    // Leans towards the larger copy of a picture, so that outlines stay crisp.
    const float Sharpness = -.5f;
    public static readonly SamplerState Clamping = Sampler(TextureAddressMode.Clamp), Wrapping = Sampler(TextureAddressMode.Wrap);

    /// <summary>Bytes of prepared pictures that may go to the driver in one frame without being felt.</summary>
    const int PreparedBytesPerFrame = 8 << 20;

    sealed class Entry(Texture owner, Texture2D picture)
    {
        public readonly WeakReference<Texture> Owner = new(owner);
        public readonly string? Path = (owner as FileTexture)?.Path;
        public readonly Texture2D Picture = picture;
        public readonly long Bytes = picture.Width * 4L * picture.Height;
        public int LastFrame;
    }

    readonly record struct Pixels(byte[] Rented, int Width, int Height);

    readonly List<Entry> entries = [];
    readonly List<FileTexture> preparing = [];
    int frame;

    public void BeginFrame(RenderFrame next)
    {
        frame++;
        foreach (var texture in next.Wanted)
            if (Decode(texture)) preparing.Add(texture);
        next.Wanted.Clear();
        UploadPrepared();
        if (frame % FramesInUse == 0) ReleaseUnused();
    }

    /// <summary>Begins to read what the pass shows for the first time, all files at once, before the first of them is waited for.</summary>
    public void Prefetch(DrawList list)
    {
        foreach (ref readonly var batch in list.Batches)
        {
            if (batch.Texture is not FileTexture texture) continue;
            // The window's size asks for another copy of the picture.
            if (texture.DeviceData is Entry entry && entry.Path != texture.Path) Release(entries.IndexOf(entry));
            Decode(texture);
        }
    }

    public Texture2D Get(Texture texture)
    {
        if (texture.DeviceData is not Entry entry) entry = Add(texture, Make(texture));
        entry.LastFrame = frame;
        if (texture is PixelTexture { ChangedTop: var top, ChangedBottom: var bottom } pixels && top < bottom)
        {
            Upload(pixels, entry.Picture, top, bottom);
            (pixels.ChangedTop, pixels.ChangedBottom) = (0, 0);
        }
        return entry.Picture;
    }

    public RenderTarget2D GetTarget(RenderTexture texture) => (RenderTarget2D)Get(texture);

    static SamplerState Sampler(TextureAddressMode mode) =>
        new() { Filter = TextureFilter.Linear, AddressU = mode, AddressV = mode, MipMapLevelOfDetailBias = Sharpness };

    Entry Add(Texture texture, Texture2D picture)
    {
        var entry = new Entry(texture, picture) { LastFrame = frame };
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

    static void Upload(PixelTexture texture, Texture2D picture, int top, int bottom)
    {
        top = Math.Max(top, 0);
        bottom = Math.Min(bottom, texture.Height);
        int row = texture.Width * 4;
        picture.SetData(0, new(0, top, texture.Width, bottom - top), texture.Pixels, top * row, (bottom - top) * row);
    }

    Texture2D Upload(Pixels pixels)
    {
        var picture = new Texture2D(device, pixels.Width, pixels.Height, mipmap: true, SurfaceFormat.Color);
        for (int level = 0, start = 0; level < picture.LevelCount; level++)
        {
            int bytes = Math.Max(pixels.Width >> level, 1) * Math.Max(pixels.Height >> level, 1) * 4;
            picture.SetData(level, null, pixels.Rented, start, bytes);
            start += bytes;
        }
        ArrayPool<byte>.Shared.Return(pixels.Rented);
        return picture;
    }

    static bool Decode(FileTexture texture)
    {
        if (texture.DeviceData != null) return false;
        texture.DeviceData = Task.Run(() => Read(texture));
        return true;
    }

    /// <summary>A picture that cannot be read is loud in the log and on the screen, but the game goes on.</summary>
    Texture2D Load(FileTexture texture)
    {
        Decode(texture);
        try
        {
            return Upload(((Task<Pixels>)texture.DeviceData!).GetAwaiter().GetResult());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (World.HasCurrent) World.Current.Log.Error(error.Message, texture);
            var missing = new Texture2D(device, 1, 1);
            missing.SetData([Microsoft.Xna.Framework.Color.Magenta]);
            return missing;
        }
    }

    static unsafe Pixels Read(FileTexture texture)
    {
        using var codec = SKCodec.Create(texture.Path) ?? throw new IOException($"{texture.Path} is missing or not a picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        byte[] pixels = ArrayPool<byte>.Shared.Rent(SmallerCopies.TotalBytes(info.Width, info.Height));
        fixed (byte* start = pixels)
        {
            var result = codec.GetPixels(info, (IntPtr)start);
            if (result != SKCodecResult.Success) throw new IOException($"{texture.Path} cannot be read: {result}");
        }
        SmallerCopies.Add(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()), info.Width, info.Height);
        return new(pixels, info.Width, info.Height);
    }

    void UploadPrepared()
    {
        int bytes = 0;
        for (int i = 0; i < preparing.Count && bytes < PreparedBytesPerFrame; i++)
        {
            var texture = preparing[i];
            if (texture.DeviceData is Task { IsCompleted: false }) continue;
            preparing.RemoveAt(i--);
            // A file that cannot be read is an error only where it is drawn.
            if (texture.DeviceData is not Task { IsCompletedSuccessfully: true }) continue;
            Get(texture);
            bytes += texture.Width * texture.Height * 4;
        }
    }

    void ReleaseUnused()
    {
        long total = 0;
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            if (entries[i].Owner.TryGetTarget(out _)) total += entries[i].Bytes;
            else Release(i);
        }
        if (total <= Budget) return;
        entries.Sort((a, b) => b.LastFrame.CompareTo(a.LastFrame));
        for (int i = entries.Count - 1; i >= 0 && total > Budget && frame - entries[i].LastFrame > FramesInUse; i--)
        {
            if (entries[i].Path == null) continue;
            total -= entries[i].Bytes;
            Release(i);
        }
    }

    void Release(int index)
    {
        var entry = entries[index];
        entries.RemoveAt(index);
        if (entry.Owner.TryGetTarget(out var owner)) owner.DeviceData = null;
        entry.Picture.Dispose();
    }
}

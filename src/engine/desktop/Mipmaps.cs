namespace Vell.Engine;

/// <summary>
/// Mipmaps: copies of an image that are halved again and again down to one pixel. They keep outlines clean when art is shown much smaller
/// than it is.
/// </summary>
static class Mipmaps
{
    /// <summary>Returns the size of the image with all its mipmaps.</summary>
    public static int TotalBytes(int width, int height)
    {
        int pixels = width * height;
        while (width > 1 || height > 1)
        {
            (width, height) = (Half(width), Half(height));
            pixels += width * height;
        }
        return pixels * 4;
    }

    /// <summary>Writes the mipmaps behind the image, the largest first.</summary>
    public static void Add(Span<uint> pixels, int width, int height)
    {
        while (width > 1 || height > 1)
        {
            var (w, h) = (Half(width), Half(height));
            var source = pixels[..(width * height)];
            pixels = pixels[(width * height)..];
            for (int y = 0; y < h; y++)
            {
                var upper = source.Slice(Math.Min(y * 2, height - 1) * width, width);
                var lower = source.Slice(Math.Min(y * 2 + 1, height - 1) * width, width);
                var row = pixels.Slice(y * w, w);
                for (int x = 0; x < w; x++)
                {
                    int left = Math.Min(x * 2, width - 1), right = Math.Min(x * 2 + 1, width - 1);
                    row[x] = Average(upper[left], upper[right], lower[left], lower[right]);
                }
            }
            (width, height) = (w, h);
        }
    }

    static int Half(int size) => Math.Max(size / 2, 1);

    /// <summary>Averages four pixels, two channels at a time, rounded.</summary>
    static uint Average(uint a, uint b, uint c, uint d)
    {
        const uint Mask = 0x00FF00FF, Rounding = 0x00020002;
        uint even = (a & Mask) + (b & Mask) + (c & Mask) + (d & Mask) + Rounding;
        uint odd = (a >> 8 & Mask) + (b >> 8 & Mask) + (c >> 8 & Mask) + (d >> 8 & Mask) + Rounding;
        return even >> 2 & Mask | (odd >> 2 & Mask) << 8;
    }
}

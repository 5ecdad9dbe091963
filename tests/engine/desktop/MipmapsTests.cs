namespace Vell.Engine.Tests;

public class MipmapsTests
{
    [Fact]
    public void Each_mip_level_averages_four_pixels_of_the_level_before()
    {
        const int Width = 5, Height = 2;
        // The last column (7) has no second one to be averaged with, and is left out.
        uint[] image =
        [
            0xFF000000, 0xFF0000FF, 0x80800000, 0x80800000, 7,
            0xFF00FF00, 0xFF000000, 0, 0, 7,
        ];
        uint[] pixels = new uint[Mipmaps.TotalBytes(Width, Height) / sizeof(uint)];
        image.CopyTo(pixels, 0);

        Mipmaps.Add(pixels, Width, Height);

        // The two pixels of the first level, and the single one of the second.
        Assert.Equal([0xFF004040, 0x40400000, 0xA0202020], pixels[image.Length..]);
    }
}

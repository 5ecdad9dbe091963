namespace Vell.Engine.Tests;

public class MipmapsTests
{
    [Fact]
    public void Each_mip_level_averages_four_pixels_of_the_level_before()
    {
        uint[] pixels = new uint[Mipmaps.TotalBytes(5, 2) / 4];
        new uint[] { 0xFF000000, 0xFF0000FF, 0x80800000, 0x80800000, 7, 0xFF00FF00, 0xFF000000, 0, 0, 7 }.CopyTo(pixels, 0);

        Mipmaps.Add(pixels, 5, 2);

        Assert.Equal([0xFF004040, 0x40400000, 0xA0202020], pixels[10..]);
    }
}

using SkiaSharp;
using Vell.Art;

namespace Vell.Engine.Tests;

public class SpriteLibraryTests
{
    static readonly SpriteLibrary sprites = SpriteLibrary.Default;

    [Fact]
    public void Every_drawing_is_packed()
    {
        string content = Path.GetFullPath(Path.Combine(sprites.Folder, "../../content/art"));

        var drawings = Directory.GetFiles(content, "*.svg", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/'));

        Assert.All(drawings, name => Assert.NotNull(sprites.TryGet(name)));
    }

    [Fact]
    public void Pictures_lie_apart_within_their_page()
    {
        foreach (var page in sprites.All.Where(s => !s.Name.EndsWith("/portrait")).GroupBy(s => s.Texture))
        {
            var placed = new List<Sprite>();
            foreach (var sprite in page)
            {
                Assert.True(sprite.Source is { X: >= 0, Y: >= 0 } && sprite.Source.Right <= page.Key.Width && sprite.Source.Top <= page.Key.Height,
                    sprite.Name);
                Assert.DoesNotContain(placed, other => Overlap(other.Source, sprite.Source));
                placed.Add(sprite);
            }
        }

        static bool Overlap(Rect a, Rect b) => a.X < b.Right + 2 && b.X < a.Right + 2 && a.Y < b.Top + 2 && b.Y < a.Top + 2;
    }

    [Fact]
    public void A_small_window_gets_the_smaller_copy_of_the_same_sprite()
    {
        var library = new SpriteLibrary(sprites.Folder);
        var panel = library.Get("kit/frames/panel");
        var texture = (FileTexture)panel.Texture;
        int full = WidthOf(texture.Path);

        library.PixelsPerUnit = .5f;

        Assert.Equal(texture.Width, full);
        Assert.Equal(texture.Width / 2, WidthOf(texture.Path));
        Assert.Equal((new Vector2(200, 200), new Vector4(52, 52, 52, 52)), (panel.Size, panel.Border));

        static int WidthOf(string path)
        {
            using var codec = SKCodec.Create(path);
            return codec.Info.Width;
        }
    }

    [Theory]
    [InlineData("kit/backgrounds/veil_1_far", false)]
    [InlineData("kit/backgrounds/veil_2_mid", true)]
    [InlineData("kit/backgrounds/veil_0_sky", true)]
    public void What_is_left_out_of_a_large_picture_was_empty(string name, bool flipX)
    {
        var sprite = sprites.Get(name);
        var (from, to) = flipX ? (sprite.UvMax.X, sprite.UvMin.X) : (sprite.UvMin.X, sprite.UvMax.X);

        byte[] whole = Picture(list => list.Rect(sprite.Texture, Material.Default, Matrix.Identity, Vector2.Zero, new(350, 250),
            new(from, sprite.UvMin.Y), new(to, sprite.UvMax.Y), uint.MaxValue));
        byte[] parts = Picture(list => list.Sprite(sprite, Material.Default, Matrix.Identity, Vector2.Zero, new(350, 250), uint.MaxValue, flipX));

        Assert.All(whole.Zip(parts), pair => Assert.InRange(pair.First - pair.Second, -2, 2));

        static byte[] Picture(Action<DrawList> draw)
        {
            var list = new DrawList();
            using var canvas = new SoftwareCanvas(350, 250, Color.FromHex("#FF00FF"));
            draw(list);
            canvas.Draw(list, canvas.UnitsAsPixels());
            return canvas.Pixels();
        }
    }

    [Fact]
    public void Groups_of_a_drawing_lie_as_drawn_where_their_pivots_meet()
    {
        byte[] whole = Picture("crystal_star");
        byte[] groups = Picture("crystal_star/glow", "crystal_star/socket", "crystal_star/crystal", "crystal_star/base", "crystal_star/sparkles");

        double difference = whole.Zip(groups).Average(pair => Math.Abs(pair.First - pair.Second));
        Assert.InRange(difference, 0, 1);

        static byte[] Picture(params string[] names)
        {
            var list = new DrawList();
            using var canvas = new SoftwareCanvas(320, 320, Color.FromHex("#3B2C93"));
            foreach (var sprite in names.Select(name => sprites.Get("kit/crystals/" + name)))
                list.Sprite(sprite, Material.Default, Matrix.Identity, new Vector2(160) - sprite.Pivot * sprite.Size / 2, sprite.Size / 2, uint.MaxValue);
            canvas.Draw(list, canvas.UnitsAsPixels());
            return canvas.Pixels();
        }
    }

    [Fact]
    public void A_missing_picture_is_named_in_the_error()
    {
        Assert.Contains("kit/nothing", Assert.Throws<KeyNotFoundException>(() => sprites.Get("kit/nothing")).Message);
    }
}

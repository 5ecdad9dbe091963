/*
 * Checks the packed sprites against the drawings that they come from, and the ways of drawing them
 * against each other. The tests share the default library and only read from it, except the one
 * that changes the resolution, which loads a library of its own from the same folder. The picture
 * tests draw the same image in two ways on a SoftwareCanvas and compare the bytes of the pixels.
 * They allow small differences, because blending and scaling round the colours.
 */
using SkiaSharp;
using Vell.Art;

namespace Vell.Engine.Tests;

public class SpriteLibraryTests
{
    static readonly SpriteLibrary sprites = SpriteLibrary.Default;

    [Fact]
    public void Every_drawing_of_the_content_is_packed_into_the_sprite_library()
    {
        // The drawings are found from the sprite folder, two levels up and then down into the
        // content, so this path has to change if either folder moves.
        string content = Path.GetFullPath(Path.Combine(sprites.Folder, "../../content/art"));

        // A sprite is named after the path of its drawing, without extension and with forward
        // slashes on all systems: kit\frames\panel.svg becomes "kit/frames/panel".
        var drawings = Directory.GetFiles(content, "*.svg", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(content, file), null).Replace('\\', '/'));

        Assert.All(drawings, name => Assert.NotNull(sprites.TryGet(name)));
    }

    [Fact]
    public void Sprites_lie_within_their_atlas_page_and_do_not_overlap()
    {
        // A fighter's portrait is a section of the whole figure, so the two share their pixels.
        foreach (var page in sprites.All.Where(s => !s.Name.EndsWith("/portrait")).GroupBy(s => s.Texture))
        {
            // Each sprite is compared with those before it on the page, so each pair is checked
            // once and no sprite is compared with itself.
            var earlierSprites = new List<Sprite>();
            foreach (var sprite in page)
            {
                var (min, max) = (sprite.Source.Min, sprite.Source.Max);
                Assert.True(min is { X: >= 0, Y: >= 0 } && max.X <= page.Key.Width && max.Y <= page.Key.Height, sprite.Name);
                Assert.DoesNotContain(earlierSprites, other => Overlap(other.Source, sprite.Source));
                earlierSprites.Add(sprite);
            }
        }

        static bool Overlap(Rect a, Rect b)
        {
            // In pixels. Without a gap, neighbours would show at the edges of a scaled sprite.
            const int Gap = 2;
            // Two rectangles overlap if, on both axes, each begins before the other ends. If a
            // ends at x = 10, a sprite b to its right may begin at 12 (12 < 10 + 2 is false), but
            // not at 11.
            return a.Min.X < b.Max.X + Gap && b.Min.X < a.Max.X + Gap && a.Min.Y < b.Max.Y + Gap && b.Min.Y < a.Max.Y + Gap;
        }
    }

    [Fact]
    public void A_small_window_uses_a_half_size_texture_for_the_same_sprite()
    {
        // Setting PixelsPerUnit changes the textures of the whole library, which would affect
        // other tests if this were the default one.
        var library = new SpriteLibrary(sprites.Folder);
        var panel = library.Get("kit/frames/panel");
        var texture = (FileTexture)panel.Texture;
        // Has to be read before PixelsPerUnit is set, because that makes the same texture object
        // point to another file.
        int fullWidth = WidthOf(texture.Path);

        library.PixelsPerUnit = .5f;

        // The texture still has its full width, although its file is a smaller one now.
        Assert.Equal(texture.Width, fullWidth);
        // Sprite rectangles are in pixels of the full-size texture, so they stay valid only
        // because Width doesn't follow the file.
        Assert.Equal(texture.Width / 2, WidthOf(texture.Path));
        // The panel keeps its size and border, which are in units of the drawing.
        Assert.Equal((new Vector2(200, 200), new Vector4(52, 52, 52, 52)), (panel.Size, panel.Border));

        static int WidthOf(string path)
        {
            // The codec reads the size from the file's header, without decoding the picture.
            using var codec = SKCodec.Create(path);
            return codec.Info.Width;
        }
    }

    [Theory]
    [InlineData("kit/backgrounds/veil_1_far", false)]
    [InlineData("kit/backgrounds/veil_2_mid", true)]
    [InlineData("kit/backgrounds/veil_0_sky", true)]
    public void A_large_picture_looks_the_same_when_its_empty_parts_are_left_out(string name, bool flipX)
    {
        var sprite = sprites.Get(name);
        // AddRect can't flip, so the mirrored reference picture swaps the left and right texture
        // coordinates, which is what flipX has to look like.
        var (from, to) = flipX ? (sprite.UvMax.X, sprite.UvMin.X) : (sprite.UvMin.X, sprite.UvMax.X);

        // Draws the sprite as a single rectangle, empty areas included, as the reference for
        // AddSprite, which leaves them out.
        byte[] wholeDrawing = Render(list => list.AddRect(sprite.Texture, Material.Default, Matrix.Identity, Vector2.Zero, new(350, 250),
            new(from, sprite.UvMin.Y), new(to, sprite.UvMax.Y), uint.MaxValue));
        byte[] parts = Render(list => list.AddSprite(sprite, Material.Default, Matrix.Identity, Vector2.Zero, new(350, 250), uint.MaxValue, flipX));

        // Colours may differ by rounding.
        Assert.All(wholeDrawing.Zip(parts), pair => Assert.InRange(pair.First - pair.Second, -2, 2));

        static byte[] Render(Action<DrawList> draw)
        {
            var list = new DrawList();
            // The colour would show through where parts are missing.
            using var canvas = new SoftwareCanvas(350, 250, Color.FromHex("#FF00FF"));
            draw(list);
            canvas.Draw(list, canvas.ViewForScale());
            return canvas.Pixels();
        }
    }

    [Fact]
    public void The_groups_of_a_drawing_aligned_by_their_pivots_look_like_the_whole_drawing()
    {
        byte[] wholeDrawing = Render("crystal_star");
        // The groups are drawn in this order, so later ones cover earlier ones. Another order
        // could change the picture.
        byte[] groups = Render("crystal_star/glow", "crystal_star/socket", "crystal_star/crystal", "crystal_star/base", "crystal_star/sparkles");

        // An average, because soft edges drawn in separate layers may differ more at single
        // pixels. A misplaced group would change many pixels and raise it.
        double difference = wholeDrawing.Zip(groups).Average(pair => Math.Abs(pair.First - pair.Second));
        Assert.InRange(difference, 0, 1);

        static byte[] Render(params string[] names)
        {
            var list = new DrawList();
            using var canvas = new SoftwareCanvas(320, 320, Color.FromHex("#3B2C93"));
            // Puts the pivot of each sprite on the centre of the canvas (160, 160), at half size.
            // A sprite 200 wide with its pivot at .5 begins at 160 - .5 * 200 / 2 = 110. The
            // groups differ in size, so only their pivots line them up.
            foreach (var sprite in names.Select(name => sprites.Get("kit/crystals/" + name)))
                list.AddSprite(sprite, Material.Default, Matrix.Identity, new Vector2(160) - sprite.Pivot * sprite.Size / 2, sprite.Size / 2, uint.MaxValue);
            canvas.Draw(list, canvas.ViewForScale());
            return canvas.Pixels();
        }
    }

    [Fact]
    public void A_missing_picture_is_named_in_the_error()
    {
        Assert.Contains("kit/nothing", Assert.Throws<KeyNotFoundException>(() => sprites.Get("kit/nothing")).Message);
    }
}

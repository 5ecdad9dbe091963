/*
 * Turns a laid-out text into coloured, textured quads and copies them into a draw list whenever
 * the text is drawn. Build stores its inputs in fields and lets BuildOnce fill one corner array
 * from back to front, where successive quads with the same texture and material share a run. Draw
 * only transforms and tints the stored corners, so it looks up no glyphs. The caller has to build
 * before the first drawing, and again when IsStale returns true or the text or its layout changes.
 * Pixel positions count right and down from the box's upper left corner, while local coordinates
 * point up.
 */
using System.Runtime.CompilerServices;

namespace Vell.Engine;

/// <summary>
/// The quads of a text, which are kept until it changes: first outlines and shadows, then letters, then strike-through lines and sprites on
/// top.
/// </summary>
sealed class TextMesh(GlyphAtlas atlas)
{
    struct Corner
    {
        public Vector2 Position;
        public Vector2 Uv;
        public uint Color;
    }

    /// <summary>Successive quads with the same texture and material.</summary>
    struct Run
    {
        public Texture Texture;
        public Material Material;
        /// <summary>
        /// First is an index into the corner array, and Count is in corners, four per quad.
        /// </summary>
        public int First, Count;
    }

    readonly List<Run> runs = [];
    Corner[] corners = new Corner[128];
    /// <summary>
    /// The generation is the one from before the last attempt to build, so a change during that
    /// attempt remains noticeable.
    /// </summary>
    int cornerCount, atlasGeneration;
    /// <summary>
    /// From here to the character limit, these are inputs of the last Build. Only the building
    /// methods read them; Draw needs just the runs and corners.
    /// </summary>
    TextContent content = null!;
    List<TextLine> lines = null!;
    Rect box;
    CornerColors fill;
    float textScale;
    int maxVisibleCharacters;

    /// <summary>The pixels per local unit for which the glyphs were rendered; 0 before the first time.</summary>
    public float PixelScale { get; private set; }

    /// <summary>
    /// Notices only changes of the atlas and the scale, not of the content or layout. The tolerance
    /// is relative: at a scale of 2, differences up to .0002 are ignored. Before the first Build
    /// the scale is 0, so any positive one counts as a change.
    /// </summary>
    public bool IsStale(float pixelScale) => atlasGeneration != atlas.Generation || MathF.Abs(pixelScale - PixelScale) > PixelScale * 1e-4f;

    public void Build(TextContent textContent, List<TextLine> textLines, TextLayout layout, float pixelScale)
    {
        (content, lines, PixelScale) = (textContent, textLines, pixelScale);
        (box, textScale, maxVisibleCharacters) = (layout.Box, layout.Scale, layout.MaxVisibleCharacters);
        fill = layout.Fill ?? layout.Style.Fill;
        // New glyphs may replace the atlas's texture, which the earlier ones of this text refer to. Then all of them are looked up again.
        for (int attempt = 0; attempt < 4; attempt++)
        {
            // Has to be read before the glyphs are looked up. If the fourth attempt changes the
            // atlas again, the old number stays here and IsStale returns true.
            atlasGeneration = atlas.Generation;
            BuildOnce();
            if (atlasGeneration == atlas.Generation) return;
        }
    }

    public void Draw(DrawList list, in Matrix world, Color tint)
    {
        uint packed = DrawList.Pack(tint);
        var right = new Vector3(world.M11, world.M12, world.M13);
        var up = new Vector3(world.M21, world.M22, world.M23);
        var origin = world.Translation;
        foreach (ref readonly var run in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runs))
        {
            list.Add(run.Texture, run.Material, run.Count, run.Count / 4 * 6, out var vertices, out var indices, out int first);
            // Corners and vertices correspond one to one, while the indices continue from the
            // number that the list returned in first.
            var source = corners.AsSpan(run.First, run.Count);
            for (int i = 0; i < vertices.Length; i++)
            {
                ref readonly var corner = ref source[i];
                ref var vertex = ref vertices[i];
                vertex.Position = new(
                    origin.X + corner.Position.X * right.X + corner.Position.Y * up.X,
                    origin.Y + corner.Position.X * right.Y + corner.Position.Y * up.Y,
                    origin.Z + corner.Position.X * right.Z + corner.Position.Y * up.Z);
                vertex.Uv = corner.Uv;
                // An opaque white tint has all bits set and would leave each colour as it is, so
                // the multiplication is skipped.
                vertex.Color = packed == uint.MaxValue ? corner.Color : Multiply(corner.Color, packed);
            }
            for (int i = 0; i < indices.Length; i += 6, first += 4)
            {
                // Two triangles share the diagonal from the lower left to the upper right corner,
                // which relies on the corner order in Add.
                indices[i] = first; indices[i + 1] = first + 1; indices[i + 2] = first + 2;
                indices[i + 3] = first; indices[i + 4] = first + 2; indices[i + 5] = first + 3;
            }
        }
    }

    void BuildOnce()
    {
        runs.Clear();
        cornerCount = 0;
        // Runs are drawn in the order in which they are added. Finishing this pass for all lines
        // first keeps an outline from covering a neighbouring letter.
        AddGlyphs(behind: true);
        AddGlyphs(behind: false);
        // The limit counts items of the whole text. With a limit of 5, a line from 3 to 8 adds
        // items 3 and 4, and a line that starts at 8 adds none.
        foreach (ref readonly var line in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(lines))
            for (int i = line.First; i < Math.Min(line.End, maxVisibleCharacters); i++)
            {
                ref readonly var item = ref content.Items[i];
                ref readonly var format = ref content.Format(item);
                if (format.Struck && item.Kind != TextItemKind.LineFeed) AddStrike(line, item, format);
                if (item.Kind == TextItemKind.Sprite) AddSprite(line, item, format);
            }
    }

    void AddGlyphs(bool behind)
    {
        foreach (ref readonly var line in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(lines))
            for (int i = line.First; i < Math.Min(line.End, maxVisibleCharacters); i++)
            {
                ref readonly var item = ref content.Items[i];
                if (item.Kind != TextItemKind.Glyph) continue;
                ref readonly var format = ref content.Format(item);
                if (!behind || format.Outline + format.Shadow > 0) AddGlyph(behind, line, item, format);
            }
    }

    void AddGlyph(bool behind, in TextLine line, in TextItem item, in TextFormat format)
    {
        float exactSize = format.Size * textScale * PixelScale;
        float size = GlyphAtlas.Quantise(exactSize);
        // Letters beyond the largest size in the atlas are enlarged from its mask: at 1.5 times
        // that size, offsets and dimensions grow by 1.5. Other sizes keep the mask's own pixels.
        float stretch = size == GlyphAtlas.MaxPixelSize ? exactSize / size : 1;

        float pen = (item.X + Centering(item, format) - box.X) * PixelScale;
        // Small glyphs exist in four versions, for each quarter of a pixel. Large ones are moved to whole pixels.
        bool isPhased = size < GlyphAtlas.MaxPhasedSize;
        // A pen at 10.3 gives 41 quarters: pixel 10 and phase 1, thus 10.25. The shift and the
        // mask also suit negative positions: -1 quarter becomes pixel -1 and phase 3.
        int quarters = (int)MathF.Round(pen * 4);
        int phase = isPhased ? quarters & 3 : 0;
        float x = isPhased ? quarters >> 2 : MathF.Round(pen);
        float y = MathF.Round((box.Top - line.Baseline) * PixelScale);

        var mask = behind ? FindOutlineAndShadow(item.Glyph, format, size, phase) : atlas.Find(item.Glyph.Face, item.Glyph.Index, size, phase);
        if (mask.Width == 0) return;
        x += mask.Left * stretch;
        y += mask.Top * stretch;
        var area = Local(x, y, mask.Width * stretch, mask.Height * stretch);
        // The texture may only be read after the lookup above, which can replace it.
        var texel = new Vector2(1f / atlas.Texture.Width, 1f / atlas.Texture.Height);
        var uvMin = new Vector2(mask.X, mask.Y) * texel;
        var quad = Add(atlas.Texture, format.Material, area, uvMin, uvMin + new Vector2(mask.Width, mask.Height) * texel);
        if (behind) Paint(quad, format.OutlineColor);
        else Paint(quad, line, format);
    }

    GlyphMask FindOutlineAndShadow(in Glyph glyph, in TextFormat format, float size, int phase)
    {
        // Pixels per unit of the format, taken from the atlas size rather than the exact one, so
        // that outline and shadow match the mask they surround.
        float unit = size / format.Size;
        // Shadows lie a whole number of pixels lower. Fractions up to .4 are rounded down.
        return atlas.FindOutlineAndShadow(glyph.Face, glyph.Index, size, phase, format.Outline * unit, (int)MathF.Ceiling(format.Shadow * unit - .4f));
    }

    /// <summary>Returns the offset that centres a letter in its cell, if the text has a fixed width for all characters.</summary>
    float Centering(in TextItem item, in TextFormat format) =>
        format.Spacing > 0 ? (format.Spacing - item.Glyph.Advance) / 2 * format.Size * textScale : 0;

    void AddStrike(in TextLine line, in TextItem item, in TextFormat format)
    {
        float size = format.Size * textScale, thickness = MathF.Max(MathF.Round(size * .09f * PixelScale), 1);
        // Both edges are rounded separately instead of the width. Where one item ends at the start
        // of the next, both round to the same pixel and the line has no gap.
        float left = MathF.Round((item.X - box.X) * PixelScale), right = MathF.Round((item.X + item.Advance * textScale - box.X) * PixelScale);
        float middle = MathF.Round((box.Top - line.Baseline - format.Face.CapHeight * .5f * size) * PixelScale - thickness / 2);
        var white = GlyphAtlas.WhitePixel / new Vector2(atlas.Texture.Width, atlas.Texture.Height);
        // Gives the line an outline, because it would be invisible on letters of the same colour.
        float edge = MathF.Round(format.Outline * textScale * PixelScale / 2);
        // Extends only up and down, because at the sides it would cover the line of the item
        // before. An outline of up to one pixel rounds to an edge of 0 and adds nothing.
        if (edge > 0) Paint(Add(atlas.Texture, format.Material, Local(left, middle - edge, right - left, thickness + 2 * edge), white, white), format.OutlineColor);
        Paint(Add(atlas.Texture, format.Material, Local(left, middle, right - left, thickness), white, white), line, format);
    }

    void AddSprite(in TextLine line, in TextItem item, in TextFormat format)
    {
        var sprite = item.Sprite!;
        var spriteRect = TextContent.SpriteRect(item, format);
        var area = new Rect(item.X + spriteRect.X * textScale, line.Baseline + spriteRect.Y * textScale, spriteRect.Width * textScale, spriteRect.Height * textScale);
        // White keeps the sprite's own colours, but the tint in Draw still applies.
        Paint(Add(sprite.Texture, Material.Default, area, sprite.UvMin, sprite.UvMax), Color.White);
    }

    /// <summary>Converts a rectangle in pixels, right of and below the box's upper left corner, to local coordinates.</summary>
    Rect Local(float x, float y, float width, float height) =>
        new(box.X + x / PixelScale, box.Top - (y + height) / PixelScale, width / PixelScale, height / PixelScale);

    Span<Corner> Add(Texture texture, Material material, in Rect area, Vector2 uvMin, Vector2 uvMax)
    {
        // Compares only with the last run, since joining an earlier one would change the drawing
        // order.
        if (runs.Count == 0 || runs[^1].Texture != texture || runs[^1].Material != material)
            runs.Add(new() { Texture = texture, Material = material, First = cornerCount });
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runs)[^1].Count += 4;
        // Resizing moves the corners to a new array. A returned quad must therefore be painted
        // before the next call, or its colours may end up in the old one.
        if (cornerCount + 4 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var quad = corners.AsSpan(cornerCount, 4);
        cornerCount += 4;
        quad[0] = new() { Position = area.Min, Uv = new(uvMin.X, uvMax.Y) };
        quad[1] = new() { Position = new(area.X, area.Top), Uv = uvMin };
        quad[2] = new() { Position = area.Max, Uv = new(uvMax.X, uvMin.Y) };
        quad[3] = new() { Position = new(area.Right, area.Y), Uv = uvMax };
        return quad;
    }

    static void Paint(Span<Corner> quad, Color color)
    {
        uint packed = DrawList.Pack(color);
        foreach (ref var corner in quad) corner.Color = packed;
    }

    void Paint(Span<Corner> quad, in TextLine line, in TextFormat format)
    {
        if (format.Fill is { } plainColor) { Paint(quad, plainColor); return; }
        // The gradient covers the height of the capitals. With the baseline at 100 and capitals 20
        // high, a corner at 95 gets (120 - 95) / 20 = 1.25, beyond the bottom colour.
        float top = line.Baseline + format.Face.CapHeight * format.Size * textScale;
        foreach (ref var corner in quad)
        {
            // The minimum of 1 avoids a division by zero for lines without width.
            float right = (corner.Position.X - line.Bounds.X) / MathF.Max(line.Bounds.Width, 1);
            float down = (top - corner.Position.Y) / (top - line.Baseline);
            corner.Color = DrawList.Pack(fill.At(right, down));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Multiply(uint a, uint b)
    {
        // Each channel is multiplied separately, with 255 as one: 255 times 128 is 32640, which
        // Divide turns back into 128.
        uint red = (a & 0xFF) * (b & 0xFF), green = (a >> 8 & 0xFF) * (b >> 8 & 0xFF);
        uint blue = (a >> 16 & 0xFF) * (b >> 16 & 0xFF), alpha = (a >> 24) * (b >> 24);
        return Divide(red) | Divide(green) << 8 | Divide(blue) << 16 | Divide(alpha) << 24;

        // Divides by 255, rounded.
        static uint Divide(uint product) => (product + 128 + (product + 128 >> 8)) >> 8;
    }
}

using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>A vertex. Its colour is premultiplied, with one byte each for red, green, blue and alpha, in this order.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct DrawVertex(Vector3 position, Vector2 uv, uint color)
{
    public Vector3 Position = position;
    public uint Color = color;
    public Vector2 Uv = uv;
}

/// <summary>Triangles that share texture, material and clip rectangle, and are drawn in one call.</summary>
public struct DrawBatch
{
    public Texture Texture;
    public Material Material;

    /// <summary>Index into <see cref="DrawList.Clips"/>; -1 if there is no clip rectangle.</summary>
    public int Clip;
    public int FirstIndex;
    public int IndexCount;

    internal readonly bool HasSameState(in DrawBatch other) => Texture == other.Texture && Material == other.Material && Clip == other.Clip;
}

/// <summary>
/// Everything that one camera draws, back to front, in world coordinates. Neighbours with the same texture, material and clip rectangle
/// become one batch. The buffers are reused from frame to frame.
/// </summary>
public sealed class DrawList
{
    DrawVertex[] vertices = new DrawVertex[1024];
    int[] indices = new int[1536];
    DrawBatch[] batches = new DrawBatch[64];
    readonly List<Rect> clips = [];
    int clip = -1;
    BatchJoiner? joiner;

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }
    public int BatchCount { get; private set; }
    public ReadOnlySpan<DrawVertex> Vertices => vertices.AsSpan(0, VertexCount);
    public ReadOnlySpan<int> Indices => indices.AsSpan(0, IndexCount);
    public ReadOnlySpan<DrawBatch> Batches => batches.AsSpan(0, BatchCount);

    /// <summary>The clip rectangles, as fractions of the camera's view from its lower left corner.</summary>
    public IReadOnlyList<Rect> Clips => clips;

    internal DrawVertex[] VertexArray => vertices;
    internal int[] IndexArray => indices;

    public void Clear()
    {
        VertexCount = IndexCount = BatchCount = 0;
        clips.Clear();
        clip = -1;
    }

    /// <summary>Clips everything that is added from now on to a rectangle; null ends the clipping.</summary>
    public void SetClip(Rect? viewRect)
    {
        if (viewRect is not { } rect) { clip = -1; return; }
        clip = clips.LastIndexOf(rect);
        if (clip >= 0) return;
        clips.Add(rect);
        clip = clips.Count - 1;
    }

    /// <summary>
    /// Merges the batches from <paramref name="firstBatch"/> on, so that they need fewer draw calls. Only for things that lie in one plane;
    /// they look the same afterwards.
    /// </summary>
    public void JoinBatches(int firstBatch)
    {
        joiner ??= new();
        BatchCount = firstBatch + joiner.Join(batches.AsSpan(firstBatch, BatchCount - firstBatch), indices, vertices);
    }

    /// <summary>Returns the current end of the list, for <see cref="RollBackTo"/>.</summary>
    internal (int Vertices, int Indices, int Batches) GetEnd() => (VertexCount, IndexCount, BatchCount);

    /// <summary>Removes everything that was added after an earlier end of the list.</summary>
    internal void RollBackTo((int Vertices, int Indices, int Batches) end)
    {
        (VertexCount, IndexCount, BatchCount) = end;
        // The last remaining batch may have been extended since.
        if (BatchCount > 0) batches[BatchCount - 1].IndexCount = IndexCount - batches[BatchCount - 1].FirstIndex;
    }

    /// <summary>Reserves space for a mesh. Its indices start at <paramref name="firstVertex"/>, not at 0.</summary>
    public void Add(Texture texture, Material material, int vertexCount, int indexCount, out Span<DrawVertex> vertexSpan,
        out Span<int> indexSpan, out int firstVertex)
    {
        if (VertexCount + vertexCount > vertices.Length) Array.Resize(ref vertices, Math.Max(vertices.Length * 2, VertexCount + vertexCount));
        if (IndexCount + indexCount > indices.Length) Array.Resize(ref indices, Math.Max(indices.Length * 2, IndexCount + indexCount));
        firstVertex = VertexCount;
        vertexSpan = vertices.AsSpan(VertexCount, vertexCount);
        indexSpan = indices.AsSpan(IndexCount, indexCount);
        AddToBatch(texture, material, indexCount);
        VertexCount += vertexCount;
        IndexCount += indexCount;
    }

    /// <summary>Adds a quad with the corners lower left, upper left, upper right and lower right.</summary>
    public void AddQuad(Texture texture, Material material, in DrawVertex a, in DrawVertex b, in DrawVertex c, in DrawVertex d)
    {
        Add(texture, material, 4, 6, out var v, out var i, out int first);
        v[0] = a; v[1] = b; v[2] = c; v[3] = d;
        i[0] = first; i[1] = first + 1; i[2] = first + 2;
        i[3] = first; i[4] = first + 2; i[5] = first + 3;
    }

    /// <summary>Adds a rectangle in a plane. <paramref name="min"/> and <paramref name="size"/> are in the plane's own units.</summary>
    public void AddRect(Texture texture, Material material, in Matrix plane, Vector2 min, Vector2 size, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        // Drawing is faster if nothing behind the rectangle shows through. The highest byte of the colour is its alpha.
        if (texture.IsOpaque && material == Material.Default && color >> 24 == 255) material = Material.Opaque;
        var right = new Vector3(plane.M11, plane.M12, plane.M13) * size.X;
        var up = new Vector3(plane.M21, plane.M22, plane.M23) * size.Y;
        var corner = new Vector3(plane.M11 * min.X + plane.M21 * min.Y + plane.M41, plane.M12 * min.X + plane.M22 * min.Y + plane.M42,
            plane.M13 * min.X + plane.M23 * min.Y + plane.M43);
        AddQuad(texture, material, new(corner, new(uvMin.X, uvMax.Y), color), new(corner + up, uvMin, color),
            new(corner + up + right, new(uvMax.X, uvMin.Y), color), new(corner + right, uvMax, color));
    }

    /// <summary>Adds a sprite that fills a rectangle in a plane.</summary>
    public void AddSprite(Sprite sprite, Material material, in Matrix plane, Vector2 min, Vector2 size, uint color, bool flipX = false)
    {
        // A sprite without areas is drawn whole.
        if (sprite.Areas.Length == 0) AddSpriteArea(sprite, material, plane, min, size, color, flipX, new(0, 0, 1, 1));
        foreach (var area in sprite.Areas) AddSpriteArea(sprite, material, plane, min, size, color, flipX, area);
    }

    void AddSpriteArea(Sprite sprite, Material material, in Matrix plane, Vector2 min, Vector2 size, uint color, bool flipX, Rect area)
    {
        // Areas are measured from the bottom, texture coordinates from the top.
        var (from, to) = (sprite.UvMin, sprite.UvMax);
        var uvMin = new Vector2(float.Lerp(from.X, to.X, area.X), float.Lerp(to.Y, from.Y, area.Top));
        var uvMax = new Vector2(float.Lerp(from.X, to.X, area.Right), float.Lerp(to.Y, from.Y, area.Y));
        if (flipX) (uvMin.X, uvMax.X) = (uvMax.X, uvMin.X);
        var corner = new Vector2(flipX ? 1 - area.Right : area.X, area.Y);
        AddRect(sprite.Texture, material, plane, min + size * corner, size * area.Size, uvMin, uvMax, color);
    }

    void AddToBatch(Texture texture, Material material, int indexCount)
    {
        if (BatchCount > 0)
        {
            ref var last = ref batches[BatchCount - 1];
            if (last.Texture == texture && last.Material == material && last.Clip == clip)
            {
                last.IndexCount += indexCount;
                return;
            }
        }
        if (BatchCount == batches.Length) Array.Resize(ref batches, batches.Length * 2);
        batches[BatchCount++] = new()
        {
            Texture = texture,
            Material = material,
            Clip = clip,
            FirstIndex = IndexCount,
            IndexCount = indexCount,
        };
    }

    /// <summary>Converts a colour to the format of the vertices.</summary>
    public static uint Pack(Color color)
    {
        float alpha = Math.Clamp(color.A, 0, 1);
        return Byte(color.R * alpha) | Byte(color.G * alpha) << 8 | Byte(color.B * alpha) << 16 | Byte(alpha) << 24;

        static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + .5f);
    }
}

namespace Vell.Engine.Tests.Drawing;

public class BatchJoinerTests
{
    static readonly Texture frames = new PixelTexture("frames", 1, 1), texts = new PixelTexture("texts", 1, 1);

    // Each piece is its texture (f or t) with its left and right edge.
    [Theory]
    [InlineData("f0-10 t2-8 f20-30 t22-28 f40-50 t42-48", "f0-10 f20-30 f40-50|t2-8 t22-28 t42-48")]
    [InlineData("f0-10 t2-8 f5-15 t7-13", "f0-10|t2-8|f5-15|t7-13")]
    [InlineData("f0-10 t2-8 f12-20 t9-14 f13-18", "f0-10 f12-20|t2-8 t9-14|f13-18")]
    public void Pieces_with_the_same_texture_are_batched_unless_that_reorders_overlapping_ones(string pieces, string expected)
    {
        var list = new DrawList();
        // Lies before the first batch to join, and so must stay as it is.
        Add(list, "t0-100");
        foreach (string piece in pieces.Split(' ')) Add(list, piece);
        list.JoinBatches(firstBatch: 1);

        Assert.Equal("t0-100|" + expected, string.Join("|", list.Batches.ToArray().Select(batch => Describe(list, batch))));
    }

    static void Add(DrawList list, string piece)
    {
        float[] edges = [.. piece[1..].Split('-').Select(float.Parse)];
        // The first piece (0-100) has another material, so that it doesn't merge with its neighbour.
        var material = edges[1] == 100 ? Material.Additive : Material.Default;
        list.AddRect(piece[0] == 'f' ? frames : texts, material, Matrix.Identity, min: new(edges[0], 0), size: new(edges[1] - edges[0], 1),
            uvMin: default, uvMax: Vector2.One, color: 0);
    }

    static string Describe(DrawList list, DrawBatch batch)
    {
        const int IndicesPerRectangle = 6;
        var pieces = new List<string>();
        for (int i = 0; i < batch.IndexCount; i += IndicesPerRectangle)
        {
            int lowerLeft = list.Indices[batch.FirstIndex + i], upperRight = lowerLeft + 2;
            pieces.Add($"{batch.Texture.Name[0]}{list.Vertices[lowerLeft].Position.X}-{list.Vertices[upperRight].Position.X}");
        }
        return string.Join(" ", pieces);
    }
}

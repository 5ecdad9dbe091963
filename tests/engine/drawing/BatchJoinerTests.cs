namespace Vell.Engine.Tests.Drawing;

public class BatchJoinerTests
{
    static readonly Texture frames = new PixelTexture("frames", 1, 1), texts = new PixelTexture("texts", 1, 1);

    // Each piece: its texture (f, t) and from where to where it reaches.
    [Theory]
    [InlineData("f0-10 t2-8 f20-30 t22-28 f40-50 t42-48", "f0-10 f20-30 f40-50|t2-8 t22-28 t42-48")]
    [InlineData("f0-10 t2-8 f5-15 t7-13", "f0-10|t2-8|f5-15|t7-13")]
    [InlineData("f0-10 t2-8 f12-20 t9-14 f13-18", "f0-10 f12-20|t2-8 t9-14|f13-18")]
    public void Pieces_join_unless_they_would_pass_what_they_overlap(string pieces, string expected)
    {
        var list = new DrawList();
        Add(list, "t0-100");
        foreach (string piece in pieces.Split(' ')) Add(list, piece);
        list.JoinBatches(1);

        Assert.Equal("t0-100|" + expected, string.Join("|", list.Batches.ToArray().Select(batch => Describe(list, batch))));
    }

    static void Add(DrawList list, string piece)
    {
        float[] ends = [.. piece[1..].Split('-').Select(float.Parse)];
        // The first one must not merge with its neighbour.
        var material = ends[1] == 100 ? Material.Additive : Material.Default;
        list.Rect(piece[0] == 'f' ? frames : texts, material, Matrix.Identity, new(ends[0], 0), new(ends[1] - ends[0], 1), default, Vector2.One, 0);
    }

    static string Describe(DrawList list, DrawBatch batch)
    {
        var parts = new List<string>();
        for (int i = 0; i < batch.IndexCount; i += 6)
        {
            int corner = list.Indices[batch.FirstIndex + i];
            parts.Add($"{batch.Texture.Name[0]}{list.Vertices[corner].Position.X}-{list.Vertices[corner + 2].Position.X}");
        }
        return string.Join(" ", parts);
    }
}

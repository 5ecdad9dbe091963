namespace Vell.Engine;

/// <summary>
/// Saves draw calls where things of one plane take turns, like frames and their texts: each moves forward to the last batch that it can join
/// without passing anything it overlaps.
/// </summary>
sealed class BatchJoiner
{
    /// <summary>Beyond this, comparing costs more than a draw call.</summary>
    const int MostMembers = 400, FurthestBack = 24;

    struct Piece
    {
        public Vector2 Min, Max;
        public DrawBatch Batch;

        /// <summary>The next piece of the same group; -1: the last.</summary>
        public int Next;
    }

    struct Group
    {
        public Vector2 Min, Max;
        public int First, Last, Count;
    }

    Piece[] pieces = new Piece[256];
    Group[] groups = new Group[64];
    int[] order = new int[1024];

    /// <summary>Rewrites the indices of these batches in their new order and gives their new number.</summary>
    public int Join(Span<DrawBatch> batches, Span<int> indices, ReadOnlySpan<DrawVertex> vertices)
    {
        if (batches.Length < 3) return batches.Length;
        if (pieces.Length < batches.Length) Array.Resize(ref pieces, batches.Length * 2);
        int groupCount = 0;
        for (int i = 0; i < batches.Length; i++)
        {
            ref var piece = ref pieces[i];
            (piece.Batch, piece.Next) = (batches[i], -1);
            Measure(ref piece, indices, vertices);
            int group = FindGroup(piece, groupCount);
            if (group >= 0) Append(ref groups[group], i);
            else Begin(ref groupCount, i);
        }
        if (groupCount < batches.Length) Rewrite(batches, indices, groupCount);
        return groupCount;
    }

    static void Measure(ref Piece piece, ReadOnlySpan<int> indices, ReadOnlySpan<DrawVertex> vertices)
    {
        float left = float.MaxValue, bottom = float.MaxValue, right = float.MinValue, top = float.MinValue;
        // Meshes write their vertices in one go, so the range between the ends is theirs.
        var own = indices.Slice(piece.Batch.FirstIndex, piece.Batch.IndexCount);
        int first = int.MaxValue, last = -1;
        foreach (int index in own)
        {
            if (index < first) first = index;
            if (index > last) last = index;
        }
        for (int i = first; i <= last; i++)
        {
            var place = vertices[i].Position;
            if (place.X < left) left = place.X;
            if (place.X > right) right = place.X;
            if (place.Y < bottom) bottom = place.Y;
            if (place.Y > top) top = place.Y;
        }
        (piece.Min, piece.Max) = (new(left, bottom), new(right, top));
    }

    int FindGroup(in Piece piece, int groupCount)
    {
        for (int i = groupCount - 1; i >= Math.Max(0, groupCount - FurthestBack); i--)
        {
            ref var group = ref groups[i];
            if (pieces[group.First].Batch.HasSameState(piece.Batch)) return i;
            if (Overlaps(group, piece)) return -1;
        }
        return -1;
    }

    bool Overlaps(in Group group, in Piece piece)
    {
        if (!Overlap(group.Min, group.Max, piece.Min, piece.Max)) return false;
        if (group.Count > MostMembers) return true;
        for (int i = group.First; i >= 0; i = pieces[i].Next)
            if (Overlap(pieces[i].Min, pieces[i].Max, piece.Min, piece.Max)) return true;
        return false;
    }

    static bool Overlap(Vector2 minA, Vector2 maxA, Vector2 minB, Vector2 maxB) =>
        minA.X < maxB.X && minB.X < maxA.X && minA.Y < maxB.Y && minB.Y < maxA.Y;

    void Begin(ref int groupCount, int piece)
    {
        if (groupCount == groups.Length) Array.Resize(ref groups, groupCount * 2);
        groups[groupCount++] = new() { Min = pieces[piece].Min, Max = pieces[piece].Max, First = piece, Last = piece, Count = 1 };
    }

    void Append(ref Group group, int piece)
    {
        pieces[group.Last].Next = piece;
        (group.Last, group.Count) = (piece, group.Count + 1);
        (group.Min, group.Max) = (Vector2.Min(group.Min, pieces[piece].Min), Vector2.Max(group.Max, pieces[piece].Max));
    }

    void Rewrite(Span<DrawBatch> batches, Span<int> indices, int groupCount)
    {
        int start = batches[0].FirstIndex, at = 0, total = 0;
        foreach (ref var batch in batches) total += batch.IndexCount;
        if (order.Length < total) Array.Resize(ref order, total * 2);
        for (int i = 0; i < groupCount; i++)
        {
            int first = at;
            for (int piece = groups[i].First; piece >= 0; piece = pieces[piece].Next)
            {
                var batch = pieces[piece].Batch;
                indices.Slice(batch.FirstIndex, batch.IndexCount).CopyTo(order.AsSpan(at));
                at += batch.IndexCount;
            }
            batches[i] = pieces[groups[i].First].Batch with { FirstIndex = start + first, IndexCount = at - first };
        }
        order.AsSpan(0, total).CopyTo(indices[start..]);
    }
}

namespace Vell.Engine;

/// <summary>
/// An optimiser that saves draw calls where different things alternate in one plane, such as frames and their texts. Each batch is merged
/// into the nearest earlier one that fits, unless it would have to pass something that it overlaps.
/// </summary>
sealed class BatchJoiner
{
    /// <summary>
    /// The greatest size of a group whose members are compared with a new batch, and the number of groups to compare. Beyond these limits,
    /// comparing costs more than a draw call.
    /// </summary>
    const int MaxGroupSize = 400, MaxComparedGroups = 24;

    /// <summary>An original batch with its bounding box.</summary>
    struct Piece
    {
        public Vector2 Min, Max;
        public DrawBatch Batch;

        /// <summary>The index of the next piece in the same group; -1 for the last one.</summary>
        public int Next;
    }

    /// <summary>Pieces that become one batch, and their common bounding box.</summary>
    struct Group
    {
        public Vector2 Min, Max;
        public int First, Last, Count;
    }

    Piece[] pieces = new Piece[256];
    Group[] groups = new Group[64];
    int[] newIndices = new int[1024];

    /// <summary>Rewrites the indices of these batches in their new order and returns the new number of batches.</summary>
    public int Join(Span<DrawBatch> batches, Span<int> indices, ReadOnlySpan<DrawVertex> vertices)
    {
        // Two neighbours always differ, or they would be one batch already.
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
        // A mesh writes its vertices in one go, so all of those between its lowest and its highest index belong to it.
        var pieceIndices = indices.Slice(piece.Batch.FirstIndex, piece.Batch.IndexCount);
        int first = int.MaxValue, last = -1;
        foreach (int index in pieceIndices)
        {
            if (index < first) first = index;
            if (index > last) last = index;
        }
        for (int i = first; i <= last; i++)
        {
            var position = vertices[i].Position;
            if (position.X < left) left = position.X;
            if (position.X > right) right = position.X;
            if (position.Y < bottom) bottom = position.Y;
            if (position.Y > top) top = position.Y;
        }
        (piece.Min, piece.Max) = (new(left, bottom), new(right, top));
    }

    int FindGroup(in Piece piece, int groupCount)
    {
        for (int i = groupCount - 1; i >= Math.Max(0, groupCount - MaxComparedGroups); i--)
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
        if (group.Count > MaxGroupSize) return true;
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
        int start = batches[0].FirstIndex, position = 0, total = 0;
        foreach (ref var batch in batches) total += batch.IndexCount;
        if (newIndices.Length < total) Array.Resize(ref newIndices, total * 2);
        for (int i = 0; i < groupCount; i++)
        {
            int first = position;
            for (int piece = groups[i].First; piece >= 0; piece = pieces[piece].Next)
            {
                var batch = pieces[piece].Batch;
                indices.Slice(batch.FirstIndex, batch.IndexCount).CopyTo(newIndices.AsSpan(position));
                position += batch.IndexCount;
            }
            batches[i] = pieces[groups[i].First].Batch with { FirstIndex = start + first, IndexCount = position - first };
        }
        newIndices.AsSpan(0, total).CopyTo(indices[start..]);
    }
}

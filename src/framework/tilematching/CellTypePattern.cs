namespace Kestra.Vantrel.GameSystems.TileMatchingSystem;

public enum GridCellType { invalid = 0, valid = 1 }

/// <summary>Marks which cells a board has, or a selection of its cells.</summary>
public sealed class CellTypePattern : GenericGridPattern<GridCellType>, IAuthoredValue<CellTypePattern>
{
    public CellTypePattern() { }

    public CellTypePattern(int width, int height) : base(width, height) { }

    /// <summary>Creates a pattern from rows, the top one first: o is a valid cell, # an invalid one.</summary>
    public static CellTypePattern FromRows(params IReadOnlyList<string> rows)
    {
        var pattern = new CellTypePattern(rows.Count > 0 ? rows[0].Length : 0, rows.Count);
        for (int y = 0; y < pattern.Height; y++)
        {
            string row = rows[^(y + 1)];
            if (row.Length != pattern.Width || row.AsSpan().IndexOfAnyExcept('o', '#') >= 0)
                throw new FormatException($"all rows must consist of o and # and be equally long, not '{row}'");
            for (int x = 0; x < pattern.Width; x++) pattern[x, y] = row[x] == 'o' ? GridCellType.valid : GridCellType.invalid;
        }
        return pattern;
    }

    public static CellTypePattern Read(in AuthoredValue value) => FromRows(value.Read<List<string>>());
}

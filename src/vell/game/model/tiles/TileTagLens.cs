using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>While this lens exists, matches of tiles with its tag have no effect. The tiles still appear on the board.</summary>
public sealed class TileTagLens : Lens
{
    TileTags tag;

    public TileTags Tag => tag;

    public void LoadLens(TileTags tag) => this.tag = tag;
}

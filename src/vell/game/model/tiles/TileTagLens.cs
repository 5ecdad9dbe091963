using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>While it is held, matches of tiles with its tag do nothing. The tiles still come to the board.</summary>
public sealed class TileTagLens : Lens
{
    TileTags tag;

    public TileTags Tag => tag;

    public void LoadLens(TileTags tag) => this.tag = tag;
}

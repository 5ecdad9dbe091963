using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Darkens the tiles with these tags while it is enabled.</summary>
public sealed class TileDarkenConfig : LensConfig
{
    [Inject] readonly TileDarkenManager tileDarkenManager = null!;

    [Authored] public List<TileTags> invalidTags = [];

    protected override Lens Request() => tileDarkenManager.RequestLens(invalidTags);
}

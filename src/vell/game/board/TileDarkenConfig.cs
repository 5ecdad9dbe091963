using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Darkens the tiles with these tags while it is enabled.</summary>
public sealed class TileDarkenConfig : VantrelInitializableBehaviour
{
    [Inject] readonly TileDarkenManager tileDarkenManager = null!;

    [Authored] public List<TileTags> invalidTags = [];

    Lens? activeLens;

    protected override void Activated() => activeLens ??= tileDarkenManager.RequestLens(invalidTags);

    protected override void Deactivated() => LensUtilities.FlushLens(ref activeLens);
}

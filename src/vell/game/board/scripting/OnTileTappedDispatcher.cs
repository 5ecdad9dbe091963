using Kestra.Vantrel.GameSystems.TileMatchingSystem;

namespace Vell.Game.Board;

/// <summary>
/// Dispatches each time that tiles with a certain tag, or any tiles, have been tapped <see cref="tapsToDispatch"/> times. Only kinds whose settings say
/// that they are tappable notice taps. The count isn't reset when this is disabled: a script that wants to start again needs another dispatcher.
/// </summary>
public sealed class OnTileTappedDispatcher : ListeningDispatcher
{
    [Inject] readonly TileManager tileManager = null!;

    [Authored] public bool anyTile;

    /// <summary>Whether to dispatch at every tap, whatever <see cref="tapsToDispatch"/> says.</summary>
    [Authored] public bool isUnlimited;
    [Authored] public TileTags tapTag;
    [Authored] public int tapsToDispatch;

    int tapsLeftForDispatch;

    protected override void Initialized()
    {
        tapsLeftForDispatch = tapsToDispatch;
        base.Initialized();
    }

    protected override void Subscribe() => tileManager.OnTileTappedHandler += Tapped;
    protected override void Unsubscribe() => tileManager.OnTileTappedHandler -= Tapped;

    void Tapped(Tile tile)
    {
        if (!anyTile && !((MatchTile)tile).HasTag(tapTag)) return;
        if (--tapsLeftForDispatch >= 1 && !isUnlimited) return;
        tapsLeftForDispatch = tapsToDispatch;
        Dispatch();
    }
}

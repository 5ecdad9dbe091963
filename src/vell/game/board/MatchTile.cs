using System.Collections;
using Kestra.Vantrel.GameSystems.TileMatchingSystem;
using Kestra.Vantrel.Util.Lenses;
using Kestra.Vantrel.Util.Promise;

namespace Vell.Game.Board;

/// <summary>Provides the tags of a tile.</summary>
public interface ITileDataInfo
{
    bool HasTag(TileTags tag);

    /// <summary>Whether the tile has any of the tags.</summary>
    bool HasTag(IReadOnlyCollection<TileTags> tags);
}

/// <summary>A tile of the battle's board. Its art is reused for later tiles of its kind.</summary>
public sealed partial class MatchTile : Tile, ITileDataInfo
{
    /// <summary>How many seconds a matched tile stays on the board.</summary>
    const float MatchTime = .2f;

    /// <summary>While there is a lens, matching or tapping the tile adds time to the team's turn.</summary>
    readonly LensManager<Lens> increasesTimerOnMatch = new(), increasesTimerOnTap = new();
    bool hasDefaultTimerOnMatchLens, hasDefaultTimerOnTapLens;

    /// <summary>Receives triggers of the tile's own scripting. Null if the art has no animator.</summary>
    public Animator? animator { get; private set; }

    /// <summary>The current tags of the tile.</summary>
    public List<TileTags> TileTags { get; } = [];

    /// <summary>The tags with which every tile of this kind starts.</summary>
    public IReadOnlyList<TileTags> DefaultTileTags { get; private set; } = [];
    public SceneObject ArtComp { get; private set; } = null!;

    /// <summary>Null if the art has no animation for the board's movements.</summary>
    public TileLook? Look { get; private set; }

    public bool IncreasesTimerOnMatch => increasesTimerOnMatch.AnyLensesExist();
    public bool IncreasesTimerOnTap => increasesTimerOnTap.AnyLensesExist();

    public bool HasTag(TileTags tag) => TileTags.Contains(tag);

    public bool HasTag(IReadOnlyCollection<TileTags> tags)
    {
        foreach (var tag in tags)
            if (HasTag(tag)) return true;
        return false;
    }

    public void AddTag(TileTags tag)
    {
        if (!HasTag(tag)) TileTags.Add(tag);
    }

    public void RemoveTag(TileTags tag) => TileTags.Remove(tag);

    public void ClearTimerLenses()
    {
        increasesTimerOnMatch.TypedLenses.ToList().FlushLenses();
        increasesTimerOnTap.TypedLenses.ToList().FlushLenses();
    }

    public override void Reactivate()
    {
        base.Reactivate();
        TileTags.AddRange(DefaultTileTags);
        ClearTimerLenses();
        if (hasDefaultTimerOnMatchLens) increasesTimerOnMatch.CreateLens();
        if (hasDefaultTimerOnTapLens) increasesTimerOnTap.CreateLens();
    }

    protected override IEnumerator AnimateMatchTile(string animationTrigger, Deferred matchFinishedDeferred)
    {
        var art = ArtComp.Transform;
        // Starts the particles of the art, if it has any.
        if (art.ChildCount > 0) art[0].Find("ParticleActivation")?.Get<BaseDispatcher>()?.Dispatch();
        yield return new WaitSeconds(MatchTime);
        matchFinishedDeferred.Resolve();
    }
}

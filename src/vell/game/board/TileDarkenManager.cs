using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Board;

/// <summary>Darkens the tiles with one of these tags until it finishes.</summary>
public sealed class TileDarkenLens : Lens
{
    public IReadOnlyList<TileTags> tags { get; set; } = [];
}

/// <summary>Knows which tiles are dark because they currently have no effect.</summary>
public sealed class TileDarkenManager : Component
{
    readonly LensManager<TileDarkenLens> lensManager = new();
    readonly List<TileTags> cachedTags = [];

    public event Action<IReadOnlyList<TileTags>>? OnTagUpdate;

    /// <summary>The tags of all lenses.</summary>
    public IReadOnlyList<TileTags> CachedTags => cachedTags;

    /// <summary>Tiles without any of these tags are dark as well. Null if there is no such restriction.</summary>
    public IReadOnlyList<TileTags>? EffectiveTags
    {
        get;
        set
        {
            field = value;
            UpdateTags();
        }
    }

    /// <summary>Whether <see cref="EffectiveTags"/> allows tiles with these tags.</summary>
    public bool HaveEffect(IReadOnlyList<TileTags> tags) => EffectiveTags == null || tags.Any(EffectiveTags.Contains);

    public Lens RequestLens(IReadOnlyList<TileTags> tags)
    {
        var lens = lensManager.CreateLens();
        lens.tags = tags;
        UpdateTags();
        lens.Always(UpdateTags);
        return lens;
    }

    void UpdateTags()
    {
        cachedTags.Clear();
        foreach (var lens in lensManager.TypedLenses) cachedTags.AddRange(lens.tags.Except(cachedTags).ToList());
        OnTagUpdate?.Invoke(cachedTags);
    }
}

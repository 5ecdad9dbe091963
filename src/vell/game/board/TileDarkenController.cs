namespace Vell.Game.Board;

/// <summary>Belongs on the root of every tile's art. Darkens the tile while its kind has no effect.</summary>
public sealed class TileDarkenController : Component
{
    [Inject] readonly TileDarkenManager darkenManager = null!;
    [Inject] readonly TileParticleManager particleManager = null!;

    [Authored] public Animator? animator;

    /// <summary>The tags of the tile's kind. Tags that a single tile gains later are ignored here.</summary>
    public IReadOnlyList<TileTags>? TileTags { get; set; }
    public bool isNotDarkened { get; private set; } = true;

    public void ForceUpdate() => UpdateDarken(darkenManager.CachedTags);

    protected override void Activated()
    {
        darkenManager.OnTagUpdate += UpdateDarken;
        particleManager.OnValueChange += UpdateHideAdvantage;
        ForceUpdate();
        UpdateHideAdvantage();
    }

    protected override void Deactivated()
    {
        darkenManager.OnTagUpdate -= UpdateDarken;
        particleManager.OnValueChange -= UpdateHideAdvantage;
    }

    public void UpdateDarken(IReadOnlyList<TileTags> darkenedTags)
    {
        isNotDarkened = TileTags == null || !TileTags.Any(darkenedTags.Contains) && darkenManager.HaveEffect(TileTags);
        animator?.SetBool("Darken", !isNotDarkened);
    }

    /// <summary>Shows or hides the effect that marks the tile as strong against the opponent.</summary>
    public void UpdateHideAdvantage() => animator?.SetBool("HideAdvantage", particleManager.HideParticles);
}

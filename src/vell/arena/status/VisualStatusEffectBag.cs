using Kestra.Vantrel.Util.Lenses;
using Vell.Game.BattleUi;

namespace Vell.Arena;

/// <summary>A status icon that is shown while the lens is held.</summary>
public interface IVisualStatusEffectLens : IDestructibleLens
{
    Sprite? Sprite { get; }
    StatusEffectTooltipConfig? TooltipConfig { get; }
}

/// <summary>The status icons of an alien, a team or the whole fight.</summary>
/// <param name="parent">The bag around this one. Its icons aren't included in this one's.</param>
public sealed class VisualStatusEffectBag(VisualStatusEffectBag? parent)
{
    readonly LensManager<VisualStatusEffectLens> lenses = new();

    public event Action OnLensChange = () => { };

    public VisualStatusEffectBag? Parent => parent;

    /// <summary>The oldest lens comes first.</summary>
    public IReadOnlyList<IVisualStatusEffectLens> Lenses => lenses.TypedLenses;

    public VisualStatusEffectLens CheckOutStatusLens(Sprite? sprite, StatusEffectTooltipConfig? tooltipConfig)
    {
        var lens = lenses.CreateLens();
        (lens.Sprite, lens.TooltipConfig) = (sprite, tooltipConfig);
        OnLensChange();
        lens.Always(() => OnLensChange());
        return lens;
    }

    public sealed class VisualStatusEffectLens : Lens, IVisualStatusEffectLens
    {
        public Sprite? Sprite { get; internal set; }
        public StatusEffectTooltipConfig? TooltipConfig { get; internal set; }
    }
}

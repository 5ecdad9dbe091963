using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Services;

/// <summary>A request to recognise several fingers, or only one.</summary>
public sealed class MutliTouchLens : Lens
{
    public bool MultitouchActive { get; set; }
    public int Priority { get; set; }
}

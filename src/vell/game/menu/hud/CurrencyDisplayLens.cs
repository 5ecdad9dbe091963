using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Keeps a part of a currency out of the shown total, for as long as it is still under way on the screen.</summary>
public sealed class CurrencyDisplayLens : Lens
{
    public int Priority { get; set; }
    public int SubtractFromTotal { get; set; }

    /// <summary>A new total shows at once instead of being counted to; the lens with the highest priority decides.</summary>
    public bool JumpTo { get; set; }
}

using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Menu;

/// <summary>Excludes an amount from the displayed total of a currency, for example while it still flies across the screen.</summary>
public sealed class CurrencyDisplayLens : Lens
{
    public int Priority { get; set; }
    public int SubtractFromTotal { get; set; }

    /// <summary>Whether a new total is displayed at once instead of being counted to. The lens with the highest priority decides.</summary>
    public bool JumpTo { get; set; }
}

using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>A lens with a whole number.</summary>
public sealed class IntLens : Lens
{
    public int Value { get; private set; }

    public void LoadLens(int value) => Value = value;
}

using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>A number of which the one with the highest priority counts.</summary>
public sealed class PriorityFloatLens : Lens
{
    public int Priority { get; private set; }
    public float Value { get; private set; }

    public void LoadLens(int priority, float value) => (Priority, Value) = (priority, value);
}

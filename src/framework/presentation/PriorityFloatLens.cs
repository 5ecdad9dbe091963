using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>A number with a priority. Of several lenses, the one with the highest priority applies.</summary>
public sealed class PriorityFloatLens : Lens
{
    public int Priority { get; private set; }
    public float Value { get; private set; }

    public void LoadLens(int priority, float value) => (Priority, Value) = (priority, value);
}

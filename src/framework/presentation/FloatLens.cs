/*
 * Keeps the number in one observable field, initially 0, which both the plain property and the
 * observable view use.
 */
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Framework.Presentation;

/// <summary>A lens with an observable number.</summary>
public sealed class FloatLens : Lens
{
    readonly DiscernibleStruct<float> _discernibleFloat = new(0);

    public float Value
    {
        get => _discernibleFloat.Current;
        set => _discernibleFloat.UpdateValue(value);
    }

    /// <summary>
    /// Observers get the same object that the setter updates.
    /// </summary>
    public IDiscernibleValue<float> DiscernibleValue => _discernibleFloat;
}

using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>Functions that combine a parent stat with its modifiers, from the newest modifier to the oldest.</summary>
public static class StatExtensions
{
    /// <summary>Multiplies the parent stat, or 1 if there is none, by all modifiers.</summary>
    public static float MultiplyByOne(IReadOnlyList<ILens<float>> lenses, IDiscernibleValue<float>? parentStat)
    {
        float value = parentStat?.Current ?? 1;
        for (int i = lenses.Count - 1; i >= 0; i--) value *= lenses[i].Data;
        return value;
    }

    /// <summary>Adds all modifiers to the parent stat, or to 0 if there is none.</summary>
    public static float AdditiveFromZero(IReadOnlyList<ILens<float>> lenses, IDiscernibleValue<float>? parentStat)
    {
        float value = parentStat?.Current ?? 0;
        for (int i = lenses.Count - 1; i >= 0; i--) value += lenses[i].Data;
        return value;
    }

    /// <inheritdoc cref="AdditiveFromZero(IReadOnlyList{ILens{float}}, IDiscernibleValue{float}?)"/>
    public static int AdditiveFromZero(IReadOnlyList<ILens<int>> lenses, IDiscernibleValue<int>? parentStat)
    {
        int value = parentStat?.Current ?? 0;
        for (int i = lenses.Count - 1; i >= 0; i--) value += lenses[i].Data;
        return value;
    }
}

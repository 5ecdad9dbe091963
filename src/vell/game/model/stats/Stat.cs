using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>
/// A value that is combined from modifiers and an optional parent stat, and follows their changes at once. It never unsubscribes from its
/// parent, so both must have the same lifetime.
/// </summary>
public sealed class Stat<TInput, TOutput> : DiscernibleHolder<TOutput>
{
    readonly LensManager<MutableLens<TInput>, TInput> lenses = new(default!);
    readonly IDiscernibleValue<TOutput>? parentStat;
    readonly Recombiner recombiner;

    public Stat(Recombiner recombiner, IDiscernibleValue<TOutput>? parentStat) : base(default)
    {
        (this.recombiner, this.parentStat) = (recombiner, parentStat);
        Current = recombiner(lenses.Lenses, parentStat);
        if (parentStat != null) parentStat.OnValueChanged += SetDirty;
    }

    public delegate TOutput Recombiner(IReadOnlyList<ILens<TInput>> lenses, IDiscernibleValue<TOutput>? parentStat);

    /// <summary>Adds a modifier that counts until it is finished.</summary>
    public MutableLens<TInput> RequestModifier(TInput initialValue)
    {
        var modifier = lenses.CreateLens();
        modifier.SetData(initialValue);
        modifier.UpdateDelegate = (_, _) => SetDirty();
        modifier.Always(SetDirty);
        SetDirty();
        return modifier;
    }

    /// <summary>Recalculates the value at once.</summary>
    public void SetDirty()
    {
        var previous = Current;
        Current = recombiner(lenses.Lenses, parentStat);
        if (!EqualityComparer<TOutput?>.Default.Equals(previous, Current)) RaiseChanged(previous, previous != null);
    }

    public override bool TryGetCurrentValue([NotNullWhen(true)] out TOutput? value)
    {
        value = Current;
        return value != null;
    }
}

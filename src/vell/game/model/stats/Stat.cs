using System.Diagnostics.CodeAnalysis;
using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

/// <summary>
/// A number made of the modifiers that others hold on it and of a parent stat. It follows every change of either at once; it never lets
/// go of its parent, so the two must live equally long.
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

    /// <summary>The modifier counts until its holder finishes it.</summary>
    public MutableLens<TInput> RequestModifier(TInput initialValue)
    {
        var modifier = lenses.CreateLens();
        modifier.SetData(initialValue);
        modifier.UpdateDelegate = (_, _) => SetDirty();
        modifier.Always(SetDirty);
        SetDirty();
        return modifier;
    }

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

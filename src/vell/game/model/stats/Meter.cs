using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

public delegate void MeterChanged(int amount);

/// <summary>
/// A gauge of whole points, such as health or the charge of an ability. Each change first raises the event of the percentage, then that of the value,
/// and finally the one for the added or removed amount.
/// </summary>
public sealed class Meter
{
    readonly DiscernibleStruct<int> minimumValue = new();
    readonly DiscernibleStruct<int> currentValue = new();
    readonly DiscernibleStruct<float> percentageValue = new();
    readonly LensManager<Lens> freezeValueLensManager = new();
    readonly LensManager<Lens> StopAutoapplyChangesLens = new();
    readonly LensManager<FloatLens> minimumDepletionPercentLenses = new();
    bool canOvercharge;
    int pendingValueChange;

    /// <summary>Raised with the amount that was actually added, even while the value is frozen.</summary>
    public event MeterChanged OnMeterAdded = _ => { };

    /// <summary>Raised with the amount that was actually removed, as a positive number, even while the value is frozen.</summary>
    public event MeterChanged OnMeterRemoved = _ => { };

    /// <summary>The value of a full meter.</summary>
    public int WholeValue { get; private set; }
    public int MissingValue => WholeValue - currentValue.Current;
    public IDiscernibleValue<int> CurrentValue => currentValue;

    /// <summary>1 for a full meter, and more for an overcharged one.</summary>
    public IDiscernibleValue<float> PercentageValue => percentageValue;
    public float PercentageValueAboveMinimum => PercentageAboveMinimum(currentValue.Current);

    /// <summary>A new minimum counts from the next change on.</summary>
    public int MinimumValue
    {
        get => minimumValue.Current;
        set => minimumValue.UpdateValue(value);
    }

    /// <summary>Sets up the meter with its full value.</summary>
    public void Initialize(int wholeValue, int minimumValue, bool canOvercharge)
    {
        (WholeValue, MinimumValue, this.canOvercharge) = (wholeValue, minimumValue, canOvercharge);
        currentValue.OnValueChanged += () => percentageValue.UpdateValue(currentValue.Current / (float)WholeValue);
        currentValue.UpdateValue(wholeValue);
        StopAutoapplyChangesLens.OnLensesChanged += ApplyChanges;
        // A full value of 0 doesn't change the current value, but the meter still counts as full.
        percentageValue.UpdateValue(1);
    }

    public void AddValue(int amount)
    {
        pendingValueChange += amount;
        ApplyChanges();
    }

    public void RemoveValue(int amount) => AddValue(-amount);

    /// <summary>Never exceeds the full value, even if the meter can be overcharged. Doesn't raise the events for added and removed amounts.</summary>
    public void SetValue(int value) => Store(Math.Max(Math.Min(WholeValue, value), MinimumValue));

    /// <summary>Applies the pending changes, unless <see cref="RequestStopAutoApply"/> holds them back.</summary>
    public void ApplyChanges()
    {
        if (StopAutoapplyChangesLens.AnyLensesExist()) return;

        int current = currentValue.Current;
        int change = pendingValueChange;
        // Reset before the events are raised, because their handlers may change the meter again.
        pendingValueChange = 0;
        if (!canOvercharge && current + change > WholeValue) change = WholeValue - current;
        if (current + change < MinimumValue) change = MinimumValue - current;

        int newValue = current + change;
        float minimumPercent = MinimumDepletionPercent();
        if (minimumPercent > PercentageAboveMinimum(newValue))
        {
            change = 0;
            newValue = MinimumValue + (int)MathF.Round(minimumPercent * WholeValue);
        }
        Store(newValue);
        if (change > 0) OnMeterAdded(change);
        if (change < 0) OnMeterRemoved(-change);
    }

    /// <summary>Collects all changes until the last of these lenses is finished, then applies them as one.</summary>
    public Lens RequestStopAutoApply() => StopAutoapplyChangesLens.CreateLens();

    /// <summary>Keeps the value as it is until the lens is finished. Changes in the meantime are lost.</summary>
    public Lens RequestFreezeValue() => freezeValueLensManager.CreateLens();

    /// <summary>Prevents the meter from falling below this fraction of the full value. If it is lower already, it is raised.</summary>
    public Lens RequestMinimumDepletionPercent(float minimumPercent)
    {
        var lens = minimumDepletionPercentLenses.CreateLens();
        lens.Value = minimumPercent;
        ApplyChanges();
        lens.Always(ApplyChanges);
        return lens;
    }

    void Store(int value)
    {
        if (!freezeValueLensManager.AnyLensesExist()) currentValue.UpdateValue(value);
    }

    float PercentageAboveMinimum(int value) => (value - MinimumValue) / (float)WholeValue;

    float MinimumDepletionPercent()
    {
        var lenses = minimumDepletionPercentLenses.TypedLenses;
        float highest = 0;
        for (int i = 0; i < lenses.Count; i++) highest = Math.Max(highest, lenses[i].Value);
        return highest;
    }

    public sealed class Factory
    {
        public Meter Create(int wholeValue, int minimumValue, bool canOvercharge)
        {
            var meter = new Meter();
            meter.Initialize(wholeValue, minimumValue, canOvercharge);
            return meter;
        }
    }
}

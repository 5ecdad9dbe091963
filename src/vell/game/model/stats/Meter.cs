using Kestra.Vantrel.Util;
using Kestra.Vantrel.Util.Lenses;

namespace Vell.Game.Model;

public delegate void MeterChanged(int amount);

/// <summary>
/// A gauge of whole points: health, the charge of an ability. Whoever watches its percentage hears of a change first, then who watches
/// its value, and last who counts what was added or removed.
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

    /// <summary>What was really added; also told while the value is frozen.</summary>
    public event MeterChanged OnMeterAdded = _ => { };

    /// <summary>What was really removed, as a positive number; also told while the value is frozen.</summary>
    public event MeterChanged OnMeterRemoved = _ => { };

    public int WholeValue { get; private set; }
    public int MissingValue => WholeValue - currentValue.Current;
    public IDiscernibleValue<int> CurrentValue => currentValue;
    public IDiscernibleValue<float> PercentageValue => percentageValue;
    public float PercentageValueAboveMinimum => PercentageAboveMinimum(currentValue.Current);

    /// <summary>A new minimum counts from the next change on.</summary>
    public int MinimumValue
    {
        get => minimumValue.Current;
        set => minimumValue.UpdateValue(value);
    }

    /// <summary>Fills the meter.</summary>
    public void Initialize(int wholeValue, int minimumValue, bool canOvercharge)
    {
        (WholeValue, MinimumValue, this.canOvercharge) = (wholeValue, minimumValue, canOvercharge);
        currentValue.OnValueChanged += () => percentageValue.UpdateValue(currentValue.Current / (float)WholeValue);
        currentValue.UpdateValue(wholeValue);
        StopAutoapplyChangesLens.OnLensesChanged += ApplyChanges;
        percentageValue.UpdateValue(1);
    }

    public void AddValue(int amount)
    {
        pendingValueChange += amount;
        ApplyChanges();
    }

    public void RemoveValue(int amount) => AddValue(-amount);

    /// <summary>Goes up to the full value only, and tells nobody of an amount.</summary>
    public void SetValue(int value) => Store(Math.Max(Math.Min(WholeValue, value), MinimumValue));

    public void ApplyChanges()
    {
        if (StopAutoapplyChangesLens.AnyLensesExist()) return;

        int current = currentValue.Current;
        int change = pendingValueChange;
        // Before anybody is told: they may change the meter again.
        pendingValueChange = 0;
        if (!canOvercharge && current + change > WholeValue) change = WholeValue - current;
        if (current + change < MinimumValue) change = MinimumValue - current;

        int changed = current + change;
        float floor = MinimumDepletionPercent();
        if (floor > PercentageAboveMinimum(changed))
        {
            change = 0;
            changed = MinimumValue + (int)MathF.Round(floor * WholeValue);
        }
        Store(changed);
        if (change > 0) OnMeterAdded(change);
        if (change < 0) OnMeterRemoved(-change);
    }

    /// <summary>Until the last such hold ends, changes gather; then they count as one.</summary>
    public Lens RequestStopAutoApply() => StopAutoapplyChangesLens.CreateLens();

    public Lens RequestFreezeValue() => freezeValueLensManager.CreateLens();

    /// <summary>Keeps this fraction of the full value from being removed; a meter below it is raised.</summary>
    public Lens RequestMinimumDepletionPercent(float minimumPercent)
    {
        var hold = minimumDepletionPercentLenses.CreateLens();
        hold.Value = minimumPercent;
        ApplyChanges();
        hold.Always(ApplyChanges);
        return hold;
    }

    void Store(int value)
    {
        if (!freezeValueLensManager.AnyLensesExist()) currentValue.UpdateValue(value);
    }

    float PercentageAboveMinimum(int value) => (value - MinimumValue) / (float)WholeValue;

    float MinimumDepletionPercent()
    {
        var holds = minimumDepletionPercentLenses.TypedLenses;
        float highest = 0;
        for (int i = 0; i < holds.Count; i++) highest = Math.Max(highest, holds[i].Value);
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

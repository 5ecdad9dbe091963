namespace Vell.App.Debug;

/// <summary>A choice on the launch menu.</summary>
public abstract class DebugSelector<T> : Component where T : struct, Enum
{
    [Authored] public DropDown list = null!;

    protected T Value { get; private set; }

    /// <summary>Where the choice is kept for the next launch; null: nowhere.</summary>
    protected virtual string? Key => null;
    protected virtual T Initial => default;
    protected virtual T[] Options => Enum.GetValues<T>();

    /// <summary>What doesn't wait for the launch.</summary>
    protected virtual void Apply(T value) { }

    protected override void Created()
    {
        T value = Initial;
        if (Key != null) DebugSelectSaveHelper.TryRetrieveDebugSavedEnumValueForKey(Key, ref value);
        Value = value;
        list.Add(Options.Select(static option => new DropDownOption(option.ToString())));
        list.SelectedIndex = Array.IndexOf(Options, value);
        list.OnChanged += Choose;
    }

    void Choose(int index)
    {
        Value = Options[index];
        if (Key != null) DebugSelectSaveHelper.SaveDebugEnumValueForKey(Key, Value);
        Apply(Value);
    }
}

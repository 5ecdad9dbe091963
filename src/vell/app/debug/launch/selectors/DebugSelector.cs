namespace Vell.App.Debug;

/// <summary>A drop-down on the launch menu whose options are the values of an enum.</summary>
public abstract class DebugSelector<T> : Component where T : struct, Enum
{
    [Authored] public DropDown list = null!;

    protected T Value { get; private set; }

    /// <summary>The key under which the choice is stored for the next launch. Null if it isn't stored.</summary>
    protected virtual string? Key => null;
    protected virtual T Initial => default;
    protected virtual T[] Options => Enum.GetValues<T>();

    /// <summary>Returns the text of an option.</summary>
    protected virtual string Describe(T value) => value.ToString().ToSpacedWords();

    /// <summary>Applies a choice that takes effect before the launch.</summary>
    protected virtual void Apply(T value) { }

    protected override void Created()
    {
        T value = Initial;
        if (Key != null) DebugSelectSaveHelper.TryRetrieveDebugSavedEnumValueForKey(Key, ref value);
        Value = value;
        list.Add(Options.Select(option => new DropDownOption(Describe(option))));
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

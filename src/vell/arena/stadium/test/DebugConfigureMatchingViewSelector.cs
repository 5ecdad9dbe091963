namespace Vell.Arena;

/// <summary>Lets a tester choose the view of both aliens while their teams prepare.</summary>
public sealed class DebugConfigureMatchingViewSelector : Component
{
    [Authored] public MatchingViewType ViewType;
    [Authored] public DropDown Dropdown = null!;

    public event Action? OnChanged;

    protected override void Start() => Dropdown.Offer(ViewType, type =>
    {
        ViewType = type;
        OnChanged?.Invoke();
    });
}

static class EnumDropDown
{
    /// <summary>Fills the drop-down with the names of all members.</summary>
    public static void Offer<T>(this DropDown list, T selected, Action<T> choose) where T : struct, Enum
    {
        var members = Enum.GetValues<T>();
        list.Clear();
        list.Add(members.Select(static member => (DropDownOption)member.ToString()));
        list.SelectedIndex = Array.IndexOf(members, selected);
        list.OnChanged += index => choose(members[index]);
    }
}

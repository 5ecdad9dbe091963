namespace Vell.Arena;

/// <summary>Lets a tester choose how the aliens meet.</summary>
public sealed class DebugConfigureMatchingViewSelector : Component
{
    [Authored] public MatchingViewType ViewType;
    [Authored] public DropDown Dropdown = null!;

    public event Action? OnChanged;

    protected override void Start() => Dropdown.Offer(ViewType, chosen =>
    {
        ViewType = chosen;
        OnChanged?.Invoke();
    });
}

static class EnumDropDown
{
    /// <summary>Offers all members by name.</summary>
    public static void Offer<T>(this DropDown list, T first, Action<T> choose) where T : struct, Enum
    {
        var members = Enum.GetValues<T>();
        list.Clear();
        list.Add(members.Select(static member => (DropDownOption)member.ToString()));
        list.SelectedIndex = Array.IndexOf(members, first);
        list.OnChanged += index => choose(members[index]);
    }
}

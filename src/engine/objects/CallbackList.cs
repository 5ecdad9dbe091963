namespace Vell.Engine;

/// <summary>
/// The components that one phase of the frame calls, sorted by callback order and then by activation. Components may be added and removed
/// during the run: a removed one isn't called any more, and a new one isn't called before its start.
/// </summary>
/// <param name="getSlot">Each component stores its index in its group, so that it can be removed without a search; -1 if it isn't in the list.</param>
sealed class CallbackList(Action<Component> call, Func<Component, int> getSlot, Action<Component, int> setSlot)
{
    /// <summary>The components with the same callback order. Removed ones leave a hole (null), because the others must keep their index.</summary>
    sealed class Group(int order)
    {
        public readonly int Order = order;
        public Component?[] Items = new Component?[16];
        public int Count, Holes;
    }

    readonly List<Group> groups = [];
    int runningGroupIndex;

    public void Add(Component component, int order)
    {
        if (getSlot(component) >= 0) return;
        var group = GroupFor(order);
        if (group.Count == group.Items.Length) Array.Resize(ref group.Items, group.Count * 2);
        setSlot(component, group.Count);
        group.Items[group.Count++] = component;
    }

    public void Remove(Component component, int order)
    {
        int slot = getSlot(component);
        if (slot < 0) return;
        var group = GroupFor(order);
        group.Items[slot] = null;
        group.Holes++;
        setSlot(component, -1);
    }

    /// <summary>Calls all components. Errors are logged and don't stop the others.</summary>
    public void Run(World world)
    {
        for (runningGroupIndex = 0; runningGroupIndex < groups.Count; runningGroupIndex++)
        {
            var group = groups[runningGroupIndex];
            int count = group.Count, i = 0;
            while (i < count)
            {
                // One try block covers many calls, because entering one for each component would cost more than an empty callback.
                try
                {
                    for (; i < count; i++)
                        if (group.Items[i] is { IsDestroyed: false, IsStarted: true } component) call(component);
                }
                catch (Exception error)
                {
                    world.Log.Exception(error, group.Items[i]);
                    i++;
                }
            }
            if (group.Holes > 32 && group.Holes > group.Count / 4) Compact(group);
        }
    }

    void Compact(Group group)
    {
        int keptCount = 0;
        for (int i = 0; i < group.Count; i++)
        {
            if (group.Items[i] is not { } component) continue;
            group.Items[keptCount] = component;
            setSlot(component, keptCount++);
        }
        Array.Clear(group.Items, keptCount, group.Count - keptCount);
        group.Count = keptCount;
        group.Holes = 0;
    }

    Group GroupFor(int order)
    {
        int index = 0;
        for (; index < groups.Count; index++)
        {
            if (groups[index].Order == order) return groups[index];
            if (groups[index].Order > order) break;
        }
        groups.Insert(index, new(order));
        // The insertion has moved the running group up by one. Without this it would run twice.
        if (index <= runningGroupIndex) runningGroupIndex++;
        return groups[index];
    }
}

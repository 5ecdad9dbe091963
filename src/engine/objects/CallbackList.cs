namespace Vell.Engine;

/// <summary>
/// The components that a phase of the frame calls, ordered by number and then by activation. Components may come and go while it
/// runs: a leaver is not called any more, a newcomer never before its start.
/// </summary>
sealed class CallbackList(Action<Component> call, Func<Component, int> getSlot, Action<Component, int> setSlot)
{
    sealed class Group(int order)
    {
        public readonly int Order = order;
        public Component?[] Items = new Component?[16];
        public int Count, Holes;
    }

    readonly List<Group> groups = [];
    int running;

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

    public void Run(World world)
    {
        for (running = 0; running < groups.Count; running++)
        {
            var group = groups[running];
            int count = group.Count, i = 0;
            while (i < count)
            {
                // One try around many calls: entering it for each component would cost more than an empty callback.
                try
                {
                    for (; i < count; i++)
                        if (group.Items[i] is { IsDestroyed: false, IsStarted: true } component) call(component);
                }
                catch (Exception exception)
                {
                    world.Log.Exception(exception, group.Items[i]);
                    i++;
                }
            }
            if (group.Holes > 32 && group.Holes > group.Count / 4) Compact(group);
        }
    }

    void Compact(Group group)
    {
        int kept = 0;
        for (int i = 0; i < group.Count; i++)
        {
            if (group.Items[i] is not { } component) continue;
            group.Items[kept] = component;
            setSlot(component, kept++);
        }
        Array.Clear(group.Items, kept, group.Count - kept);
        group.Count = kept;
        group.Holes = 0;
    }

    Group GroupFor(int order)
    {
        int at = 0;
        for (; at < groups.Count; at++)
        {
            if (groups[at].Order == order) return groups[at];
            if (groups[at].Order > order) break;
        }
        groups.Insert(at, new(order));
        // The group that runs moved on by one; it must not run twice.
        if (at <= running) running++;
        return groups[at];
    }
}

using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>A group of toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the toggle that is on may be turned off, so that none is on.</summary>
    [Authored] public bool AllowsNone;

    /// <summary>The toggle that is on; null if there is none.</summary>
    public Toggle? Current => toggles.Find(static toggle => toggle.IsOn);

    internal void Add(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn) TurnOffOthers(toggle);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool CanTurnOff(Toggle toggle) =>
        AllowsNone || !toggles.Contains(toggle) || toggles.Exists(other => other != toggle && other.IsOn);

    internal void TurnOffOthers(Toggle toggle)
    {
        using var snapshot = Snapshot<Toggle>.Of(toggles);
        foreach (var other in snapshot.Items)
            if (other != toggle) other.IsOn = false;
    }
}

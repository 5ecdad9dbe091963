using Vell.Engine.Internal;

namespace Vell.Engine;

/// <summary>Toggles of which at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    readonly List<Toggle> toggles = [];

    /// <summary>Whether the last one may be switched off by itself.</summary>
    [Authored] public bool AllowsNone;

    /// <summary>The one that is on; null: none.</summary>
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

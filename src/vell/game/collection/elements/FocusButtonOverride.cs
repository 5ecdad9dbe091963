using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>An action that replaces the equip button of an element.</summary>
/// <param name="ButtonName">The text key of the button.</param>
/// <param name="IsCurrentlyValid">Whether the button can be pressed. It is visible in any case.</param>
/// <param name="Action">Called with the panel that contains the button.</param>
public sealed record FocusButtonOverride(string ButtonName, Func<bool> IsCurrentlyValid, Action<IPanel?> Action);

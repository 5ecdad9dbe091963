using Vell.Game.Menu;

namespace Vell.Game.Collection;

/// <summary>What an element does instead of being equipped.</summary>
/// <param name="ButtonName">The text key of the button.</param>
/// <param name="IsCurrentlyValid">False: the button shows it, but does nothing.</param>
/// <param name="Action">Receives the panel on which the button stands.</param>
public sealed record FocusButtonOverride(string ButtonName, Func<bool> IsCurrentlyValid, Action<IPanel?> Action);

using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>Whether the player on this device goes on or makes way for a new one.</summary>
public sealed class DebugConfigureSaveProfile : DebugSelector<SaveProfileOption>
{
    public SaveProfileOption Mode => Value;
}

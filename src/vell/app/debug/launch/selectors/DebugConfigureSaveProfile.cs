using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>Chooses whether the player on this device continues or is replaced by a new one.</summary>
public sealed class DebugConfigureSaveProfile : DebugSelector<SaveProfileOption>
{
    public SaveProfileOption Mode => Value;
}

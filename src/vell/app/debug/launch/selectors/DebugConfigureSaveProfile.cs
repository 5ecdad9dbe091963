using Vell.Game.Services;

namespace Vell.App.Debug;

/// <summary>Chooses whether the player on this device continues or is replaced by a new one.</summary>
public sealed class DebugConfigureSaveProfile : DebugSelector<SaveProfileOption>
{
    public SaveProfileOption Mode => Value;

    /// <summary>Says "replace", because the player on this device is lost unless it has a password.</summary>
    protected override string Describe(SaveProfileOption value) => value switch
    {
        SaveProfileOption.StartFromBeginning => "Replace by a new one",
        SaveProfileOption.StartAfterTutorial => "Replace, skip tutorial",
        SaveProfileOption.StartAfterFirstCombat => "Replace, skip first battle",
        _ => "Keep",
    };
}

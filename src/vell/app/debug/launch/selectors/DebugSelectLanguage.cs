namespace Vell.App.Debug;

/// <summary>Chooses one of the languages that the game is translated into.</summary>
public sealed class DebugSelectLanguage : DebugSelector<DeviceLanguage>
{
    /// <summary>Null for the device's language.</summary>
    public DeviceLanguage? LanguageOverride => Value == Device.CurrentLanguage ? null : Value;

    protected override DeviceLanguage Initial => Device.CurrentLanguage;

    protected override DeviceLanguage[] Options { get; } =
    [
        DeviceLanguage.English, DeviceLanguage.Portuguese, DeviceLanguage.Spanish, DeviceLanguage.Italian, DeviceLanguage.Russian,
        DeviceLanguage.Turkish, DeviceLanguage.Korean,
    ];
}

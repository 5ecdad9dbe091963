namespace Vell.App.Debug;

/// <summary>The languages that the game is translated into.</summary>
public sealed class DebugSelectLanguage : DebugSelector<DeviceLanguage>
{
    /// <summary>Null: the device's.</summary>
    public DeviceLanguage? LanguageOverride => Value == Device.CurrentLanguage ? null : Value;

    protected override DeviceLanguage Initial => Device.CurrentLanguage;

    protected override DeviceLanguage[] Options { get; } =
    [
        DeviceLanguage.English, DeviceLanguage.Portuguese, DeviceLanguage.Spanish, DeviceLanguage.Italian, DeviceLanguage.Russian,
        DeviceLanguage.Turkish, DeviceLanguage.Korean,
    ];
}

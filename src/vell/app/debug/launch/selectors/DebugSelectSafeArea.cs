namespace Vell.App.Debug;

/// <summary>Chooses whether the game behaves as on a device with a notch.</summary>
public sealed class DebugSelectSafeArea : DebugSelector<SafeAreaActivenessConfig>
{
    public SafeAreaActivenessConfig? SafeAreaActivenessOverride => Value == SafeAreaActivenessConfig.Off ? null : Value;

    protected override string Key => "debug_select_safe_area";
}

namespace Vell.App.Debug;

/// <summary>The notch of a device that isn't there.</summary>
public sealed class DebugSelectSafeArea : DebugSelector<SafeAreaActivenessConfig>
{
    public SafeAreaActivenessConfig? SafeAreaActivenessOverride => Value == SafeAreaActivenessConfig.Off ? null : Value;

    protected override string Key => "debug_select_safe_area";
}

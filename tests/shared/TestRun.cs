using System.Globalization;
using System.Runtime.CompilerServices;

namespace Vell.Engine.Testing;

/// <summary>Makes tests run as in a build for testers and with the invariant culture, whatever the build configuration and the machine's language.</summary>
static class TestRun
{
    [ModuleInitializer]
    internal static void SetUp()
    {
        PlatformSettings.IsForTesters = true;
        var culture = CultureInfo.InvariantCulture;
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (culture, culture);
        (CultureInfo.DefaultThreadCurrentCulture, CultureInfo.DefaultThreadCurrentUICulture) = (culture, culture);
    }
}

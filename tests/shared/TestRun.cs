using System.Globalization;
using System.Runtime.CompilerServices;

namespace Vell.Engine.Testing;

/// <summary>Tests see the game as its testers do and speak English, however they are built and whatever the machine speaks.</summary>
static class TestRun
{
    [ModuleInitializer]
    internal static void Begin()
    {
        PlatformSettings.IsForTesters = true;
        var culture = CultureInfo.InvariantCulture;
        (CultureInfo.CurrentCulture, CultureInfo.CurrentUICulture) = (culture, culture);
        (CultureInfo.DefaultThreadCurrentCulture, CultureInfo.DefaultThreadCurrentUICulture) = (culture, culture);
    }
}

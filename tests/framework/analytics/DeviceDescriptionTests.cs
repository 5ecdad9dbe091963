/*
 * Checks how the device type and the language code for analytics are derived, with fixed inputs
 * instead of the machine's own settings.
 */
using System.Globalization;
using Kestra.Vantrel.AnalyticsService;

namespace Vell.Framework.Tests.Analytics;

public class DeviceDescriptionTests
{
    /// <summary>
    /// The size decides on Android, where the step from phone to tablet lies between 6 and 7
    /// inches; Linux stays a PC at 7.
    /// </summary>
    [Theory]
    [InlineData("Android", 6, DeviceInfo.DeviceType.MobilePhone)]
    [InlineData("Android", 7, DeviceInfo.DeviceType.MobileTablet)]
    [InlineData("Linux", 7, DeviceInfo.DeviceType.PC)]
    public void The_device_type_follows_from_the_platform_and_the_screen_size(string system, float inches, DeviceInfo.DeviceType expected) =>
        Assert.Equal(expected, DeviceInfo.TypeOf(system, inches));

    [Theory]
    [InlineData("zh", "zh")]
    [InlineData("zh-Hans", "en")] // Chinese is only known without its script
    [InlineData("nb-NO", "nn")]   // the only code for Norwegian
    [InlineData("mi", "en")]
    public void Languages_that_analytics_does_not_know_are_reported_as_English(string culture, string expected) =>
        Assert.Equal(expected, UserInfo.CodeOf(CultureInfo.GetCultureInfo(culture)));
}

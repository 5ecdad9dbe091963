using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Devices;

public class DeviceTests
{
    [Fact]
    public void What_is_stored_comes_back_in_the_next_run_and_a_broken_file_does_not_stop_it()
    {
        using var test = new TestWorld();
        string folder = test.World.Device.DataFolder;
        var device = new Device(folder);
        string id = device.Id;
        device.Preferences.Set("a", "ä");
        device.Preferences.Set("b", "1");
        device.Preferences.Set("b", "");

        var next = new Device(folder);
        Assert.Equal((id, "ä", ""), (next.Id, next.Preferences.Get("a"), next.Preferences.Get("b")));

        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{ \"a\": ");
        Assert.Equal("", new Device(folder).Preferences.Get("a"));

        test.Dispose();
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void A_file_that_somebody_holds_open_stops_nobody_and_is_not_overwritten()
    {
        using var test = new TestWorld();
        string folder = test.World.Device.DataFolder;
        test.World.Device.Preferences.Set("a", "kept");

        var device = new Device(folder);
        using (new FileStream(Path.Combine(folder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(("", device.Id), (device.Preferences.Get("a"), device.Id));
        device.Preferences.Set("b", "1");

        Assert.Equal(("1", "kept"), (device.Preferences.Get("b"), new Device(folder).Preferences.Get("a")));
    }

    [Fact]
    public void Content_decides_what_the_platform_answers()
    {
        using var test = new TestWorld();
        test.World.Resources = new(new TestContent(("Platform.json", """{ "type": "PlatformSettings", "region": "CA", "language": "Korean" }""")));
        Assert.Equal(("CA", DeviceLanguage.Korean, DevicePlatform.Android), (Device.CurrentRegion, Device.CurrentLanguage, PlatformSettings.Current.platform));
    }

    [Theory]
    [InlineData("https://example.com/news", true)]
    [InlineData("http://club.local:8080/", true)]
    [InlineData("file:///usr/bin/env", false)]
    public void Only_web_pages_are_opened(string address, bool isOpened)
    {
        using var test = new TestWorld();
        string? opened = null;
        test.World.Device.OnPageOpened += page => opened = page.AbsoluteUri;
        test.World.Device.OpenPage(address);
        Assert.Equal(isOpened ? address : null, opened);
    }
}

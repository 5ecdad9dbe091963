/*
 * Checks what a Device keeps in its data folder, which region and language it reports, and which
 * addresses it opens. A restart is imitated by a second Device on the same folder, which knows
 * only what the first one wrote to disk. Each test makes its own TestWorld, so that files and
 * settings don't leak from one test into another.
 */
using Vell.Engine.Testing;

namespace Vell.Engine.Tests.Devices;

public class DeviceTests
{
    [Fact]
    public void The_device_ID_and_preferences_survive_a_restart_and_a_corrupt_file_is_ignored()
    {
        using var test = new TestWorld();
        string folder = test.World.Device.DataFolder;
        var device = new Device(folder);
        string id = device.Id;
        device.Preferences.Set("a", "ä");
        device.Preferences.Set("b", "1");
        // Replaces "1" by an empty text. Get also returns "" for a key without a value, so callers
        // can't tell the two apart.
        device.Preferences.Set("b", "");

        var restartedDevice = new Device(folder);
        Assert.Equal((id, "ä", ""), (restartedDevice.Id, restartedDevice.Preferences.Get("a"), restartedDevice.Preferences.Get("b")));

        // The JSON breaks off after the key, as if writing had been interrupted.
        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{ \"a\": ");
        Assert.Equal("", new Device(folder).Preferences.Get("a"));

        // The folder of a test's world is temporary.
        test.Dispose();
        // The using declaration disposes the world again at the end of the method, so
        // TestWorld.Dispose has to allow a second call.
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void A_preferences_file_locked_by_another_program_causes_no_error_and_is_not_overwritten()
    {
        using var test = new TestWorld();
        string folder = test.World.Device.DataFolder;
        test.World.Device.Preferences.Set("a", "kept");

        // Created before the file is locked, yet Get returns "" during the lock. The preferences
        // are therefore read on first use, not in the constructor.
        var device = new Device(folder);
        // The stored ID can't be read either. The device then keeps the new one that it creates.
        using (new FileStream(Path.Combine(folder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Equal(("", device.Id), (device.Preferences.Get("a"), device.Id));
        // The lock is gone, but this device never saw the stored "kept". If it wrote its own
        // values now, that one would be lost, so "1" stays in memory only.
        device.Preferences.Set("b", "1");

        Assert.Equal(("1", "kept"), (device.Preferences.Get("b"), new Device(folder).Preferences.Get("a")));
    }

    [Fact]
    public void The_content_can_set_the_region_and_language_that_the_device_reports()
    {
        using var test = new TestWorld();
        test.World.Resources = new(new TestContent(("Platform.json", """{ "type": "PlatformSettings", "region": "CA", "language": "Korean" }""")));
        Assert.Equal(("CA", DeviceLanguage.Korean), (Device.CurrentRegion, Device.CurrentLanguage));
        // Settings that the file doesn't contain keep their defaults: servers treat the desktop as an Android device.
        Assert.Equal(DevicePlatform.Android, PlatformSettings.Current.platform);
    }

    [Theory]
    [InlineData("https://example.com/news", true)]
    [InlineData("http://club.local:8080/", true)]
    [InlineData("file:///usr/bin/env", false)]
    public void Only_web_pages_are_opened(string address, bool isOpened)
    {
        using var test = new TestWorld();
        string? openedPage = null;
        // AbsoluteUri gives the normalised address, with a slash after a bare host. The addresses
        // above have to be written in that form to compare equal.
        test.World.Device.OnPageOpened += page => openedPage = page.AbsoluteUri;
        test.World.Device.OpenPage(address);
        Assert.Equal(isOpened ? address : null, openedPage);
    }
}

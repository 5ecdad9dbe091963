using Vell.Engine;

namespace Vell.Play.Tests;

public class PlayOptionsTests
{
    [Fact]
    public void Option_values_are_read_after_a_space_or_an_equals_sign()
    {
        var options = PlayOptions.Parse(["--scene", "Battle", "--seed=-7", "--size", "600x1200", "--notch=90,0", "--data=a=b"]);

        Assert.Equal(("Battle", -7, (600, 1200), (90, 0)), (options.Scene, options.Seed, options.Size, options.Notch));
        Assert.Equal(Path.GetFullPath("a=b"), options.DataFolder);
    }

    [Theory]
    // Without a server, the folder for all data is used itself.
    [InlineData(null, "")]
    [InlineData("https://Club.example", "servers/club.example-443")]
    [InlineData("http://127.0.0.1:5080", "servers/127.0.0.1-5080")]
    [InlineData("http://[::1]:5080/", "servers/--1-5080")]
    [InlineData("https://club.example/summer/", "servers/club.example-443-summer")]
    public void Each_server_has_a_folder_of_its_own_in_the_players_data(string? server, string expectedFolder) =>
        Assert.Equal(Path.GetFullPath(Path.Combine(Device.UsualDataFolder, expectedFolder)), PlayOptions.Parse(server == null ? [] : ["--server", server]).UsualDataFolder);

    [Theory]
    [InlineData("--sceen", "Battle")]
    [InlineData("Battle")]
    [InlineData("--scene")]
    // The value of --tour is missing.
    [InlineData("--tour", "--seed", "1")]
    [InlineData("--tour=")]
    [InlineData("--seed", "1.5")]
    [InlineData("--size", "600x-1")]
    // This option takes no value.
    [InlineData("--debug", "all")]
    [InlineData("--notch", "90")]
    // Only valid together with --tour or --robot.
    [InlineData("--film", "frames")]
    [InlineData("--tour", "pictures", "--robot", "3")]
    [InlineData("--language", "martian")]
    // Only servers on this machine may do without https.
    [InlineData("--server", "http://vell.example")]
    [InlineData("--seed", "1", "--seed", "2")]
    public void Unknown_or_invalid_options_are_refused(params string[] arguments) =>
        Assert.Throws<FormatException>(() => PlayOptions.Parse(arguments));
}

using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Tests.AssetBundles;

public class VersionTests
{
    [Theory]
    [InlineData("1.2", "1.2.0", true)]
    [InlineData("1.2", "1.2.1", false)]
    [InlineData("1.10", "1.9", true)]
    [InlineData("1.2.3", "1.2", true)]
    [InlineData("1.1.9", "1.2", false)]
    [InlineData("1.2b", "1.2B", true)]
    [InlineData("1.2b", "1.2", false)]
    [InlineData("1..2", "1.0", false)]
    [InlineData("1.2", "", false)]
    [InlineData("", "", true)]
    public void Versions_compare_number_by_number(string version, string than, bool expected) =>
        Assert.Equal(expected, FlumewayUtility.IsSameOrHigher(version, than));

    [Theory]
    [InlineData("<v><sharedMajorVersion>2</sharedMajorVersion><sharedMinorVersion>7</sharedMinorVersion>"
        + "<sharedMaintenanceReleaseVersion>1</sharedMaintenanceReleaseVersion></v>", "2.7.1")]
    [InlineData("<v><sharedMajorVersion>2</sharedMajorVersion></v>", "1.0.0")]
    public void The_version_for_players_is_read_whole_or_not_at_all(string xml, string expected)
    {
        using var world = new TestWorld { ExpectsErrors = true };
        string path = Path.GetTempFileName();
        File.WriteAllText(path, xml);

        Assert.Equal(expected, new XmlUserFacingVersion(path).BuildVersionString);
        File.Delete(path);
    }
}

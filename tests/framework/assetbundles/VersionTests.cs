/*
 * Checks how two version strings are compared, and which version is shown to the user if the XML
 * file that holds it lacks a part. The two tests are independent of each other.
 */
using Vell.Engine.Testing;
using Vell.Framework.AssetBundles;

namespace Vell.Framework.Tests.AssetBundles;

public class VersionTests
{
    /// <summary>
    /// Missing parts count as zero, so 1.2 reaches 1.2.0 but not 1.2.1. As numbers, 10 is higher
    /// than 9, although "1.10" sorts before "1.9" as text. "1..2" is not read as 1.0.2, which would
    /// pass.
    /// </summary>
    [Theory]
    [InlineData("1.2", "1.2.0", true)]
    [InlineData("1.2", "1.2.1", false)]
    [InlineData("1.10", "1.9", true)]
    [InlineData("1.2.3", "1.2", true)]
    [InlineData("1.1.9", "1.2", false)]
    [InlineData("1.2b", "1.2B", true)] // a version with a letter equals nothing but itself, in upper or lower case
    [InlineData("1.2b", "1.2", false)]
    [InlineData("1..2", "1.0", false)]
    [InlineData("1.2", "", false)]
    [InlineData("", "", true)]
    public void Versions_are_compared_number_by_number(string version, string minimum, bool expected) =>
        Assert.Equal(expected, FlumewayUtility.IsSameOrHigher(version, minimum));

    /// <summary>
    /// The version is taken as a whole or not at all: with only the major version 2 given, the
    /// result is 1.0.0 and not 2.0.0.
    /// </summary>
    [Theory]
    [InlineData("<v><sharedMajorVersion>2</sharedMajorVersion><sharedMinorVersion>7</sharedMinorVersion>"
        + "<sharedMaintenanceReleaseVersion>1</sharedMaintenanceReleaseVersion></v>", "2.7.1")]
    [InlineData("<v><sharedMajorVersion>2</sharedMajorVersion></v>", "1.0.0")]
    public void The_user_facing_version_falls_back_to_the_default_if_its_file_is_incomplete(string xml, string expected)
    {
        using var test = new TestWorld { ExpectsErrors = true };
        string path = Path.GetTempFileName();
        File.WriteAllText(path, xml);

        Assert.Equal(expected, new XmlUserFacingVersion(path).BuildVersionString);
        File.Delete(path);
    }
}

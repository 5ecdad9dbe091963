/*
 * Takes the three version numbers from child elements of the XML root, once, during construction.
 * The public constructor only supplies the path; the internal one does the reading and handles
 * failures.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Vell.Framework.AssetBundles;

/// <summary>Reads the version from "versionInfo.xml", two levels above the program's folder. Falls back to 1.0.0 if that fails. Not used by the game.</summary>
public sealed class XmlUserFacingVersion : IUserFacingVersion
{
    public XmlUserFacingVersion() : this(Path.Combine(AppContext.BaseDirectory, "..", "..", "versionInfo.xml")) { }

    internal XmlUserFacingVersion(string path)
    {
        try
        {
            var root = XDocument.Load(path).Root!;
            MajorVersion = ReadNumber(root, "sharedMajorVersion");
            MinorVersion = ReadNumber(root, "sharedMinorVersion");
            MaintenanceReleaseVersion = ReadNumber(root, "sharedMaintenanceReleaseVersion");
        }
        catch (Exception error)
        {
            // A missing file, a missing element and a malformed number all end here. The three
            // numbers are replaced together, so a file with major 2 but no minor gives 1.0.0, not
            // 2.0.0.
            Log.Current.Error("Could not parse version XML file: " + error.Message);
            (MajorVersion, MinorVersion, MaintenanceReleaseVersion) = (1, 0, 0);
        }
    }

    public int MajorVersion { get; }
    public int MinorVersion { get; }
    public int MaintenanceReleaseVersion { get; }
    public string BuildVersionString => $"{MajorVersion}.{MinorVersion}.{MaintenanceReleaseVersion}";

    static int ReadNumber(XElement root, string name)
    {
        // Throws rather than returning 0, so that the constructor discards a partly read version.
        var element = root.Element(name) ?? throw new FormatException($"'{name}' is missing");
        return int.Parse(element.Value, CultureInfo.InvariantCulture);
    }
}

using System.Globalization;

namespace Vell.Framework.AssetBundles;

/// <summary>Switches of the build pipeline.</summary>
[Flags]
public enum ReservedGlobalDefines
{
    None = 0,

    /// <summary>Whether the game downloads Android expansion files (OBB).</summary>
    USE_OBB_DOWNLOADER = 2,
    USE_LIVE_ANALYTICS = 4,
}

/// <summary>Reads the switches of the build pipeline, which is called Flumeway, and compares version numbers.</summary>
public static class FlumewayUtility
{
    const ReservedGlobalDefines Defines = ReservedGlobalDefines.USE_OBB_DOWNLOADER | ReservedGlobalDefines.USE_LIVE_ANALYTICS;

    public static bool IsUsingLiveAnalytics => Defines.HasFlag(ReservedGlobalDefines.USE_LIVE_ANALYTICS);

    public static bool IsUsingObbDownloader => Defines.HasFlag(ReservedGlobalDefines.USE_OBB_DOWNLOADER);

    /// <summary>
    /// Returns whether <paramref name="sameOrHigher"/> is at least <paramref name="thanVersion"/>. Missing numbers at the end count as 0. If a version contains
    /// anything but numbers, the result is true only if both texts are equal.
    /// </summary>
    public static bool IsSameOrHigher(string sameOrHigher, string thanVersion)
    {
        if (!TryParse(sameOrHigher, out int[] numbers) || !TryParse(thanVersion, out int[] minNumbers))
            return string.Equals(sameOrHigher, thanVersion, StringComparison.OrdinalIgnoreCase);

        for (int i = 0; i < minNumbers.Length; i++)
        {
            if (i >= numbers.Length)
            {
                if (minNumbers[i] > 0) return false;
            }
            else if (numbers[i] != minNumbers[i]) return numbers[i] > minNumbers[i];
        }
        return true;
    }

    static bool TryParse(string version, out int[] numbers)
    {
        string[] parts = version.Split('.');
        numbers = new int[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            if (!int.TryParse(parts[i], NumberStyles.Integer, CultureInfo.InvariantCulture, out numbers[i])) return false;
        }
        return true;
    }
}

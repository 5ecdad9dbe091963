using System.Globalization;

namespace Vell.Framework.AssetBundles;

/// <summary>Switches of the build pipeline.</summary>
[Flags]
public enum ReservedGlobalDefines
{
    None = 0,
    USE_OBB_DOWNLOADER = 2,
    USE_LIVE_ANALYTICS = 4,
}

public static class FlumewayUtility
{
    const ReservedGlobalDefines Defines = ReservedGlobalDefines.USE_OBB_DOWNLOADER | ReservedGlobalDefines.USE_LIVE_ANALYTICS;

    public static bool IsUsingLiveAnalytics => Defines.HasFlag(ReservedGlobalDefines.USE_LIVE_ANALYTICS);

    public static bool IsUsingObbDownloader => Defines.HasFlag(ReservedGlobalDefines.USE_OBB_DOWNLOADER);

    /// <summary>
    /// Compares versions number by number, missing ones at the end counting as 0. Versions with anything but numbers are only
    /// "at least" each other when their texts are equal.
    /// </summary>
    public static bool IsSameOrHigher(string sameOrHigher, string thanVersion)
    {
        if (!TryParse(sameOrHigher, out int[] version) || !TryParse(thanVersion, out int[] than))
            return string.Equals(sameOrHigher, thanVersion, StringComparison.OrdinalIgnoreCase);

        for (int i = 0; i < than.Length; i++)
        {
            if (i >= version.Length)
            {
                if (than[i] > 0) return false;
            }
            else if (version[i] != than[i]) return version[i] > than[i];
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

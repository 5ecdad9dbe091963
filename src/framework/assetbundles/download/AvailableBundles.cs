namespace Vell.Framework.AssetBundles;

/// <summary>The version of a bundle to use.</summary>
readonly record struct BundleInfo(string AssetBundleName, BundleHash Hash, bool IsBuiltIn);

/// <summary>Knows all bundles of the content host and those built into the game, and decides which of them to use.</summary>
/// <param name="m_AssetBundleManifest">The manifest of the content host.</param>
/// <param name="builtInBundleManifest">Null if the game has no built-in bundles.</param>
/// <param name="activeVariants">Sorted by preference, best first.</param>
sealed class AvailableBundles(AssetBundleManifest m_AssetBundleManifest, AssetBundleManifest? builtInBundleManifest, string[] activeVariants)
{
    /// <summary>Returns the host's version, or the built-in one if both are the same or the host has none. Null if neither exists.</summary>
    /// <param name="outdatedBuiltInHash">The hash of the built-in version if that is outdated, otherwise an invalid one.</param>
    public BundleInfo? GetWebOrElseBuiltInHash(string name, out BundleHash outdatedBuiltInHash)
    {
        var webHash = m_AssetBundleManifest.GetAssetBundleHash(name);
        var builtInHash = builtInBundleManifest?.GetAssetBundleHash(name) ?? default;
        outdatedBuiltInHash = webHash.IsValid && webHash != builtInHash ? builtInHash : default;
        if (builtInHash.IsValid && (webHash == builtInHash || !webHash.IsValid)) return new(name, builtInHash, IsBuiltIn: true);
        return webHash.IsValid ? new(name, webHash, IsBuiltIn: false) : null;
    }

    /// <summary>Returns the preferred variant of the bundle, or the name itself if there are no variants.</summary>
    public string RemapVariantName(string name)
    {
        // Worse than every active variant, but still better than the initial rank.
        const int NotActive = int.MaxValue - 1;
        string? chosenName = null;
        int bestRank = int.MaxValue;
        foreach (var manifest in new[] { m_AssetBundleManifest, builtInBundleManifest })
        {
            foreach (string candidate in manifest?.AllAssetBundlesWithVariant ?? [])
            {
                string[] parts = candidate.Split('.');
                if (parts[0] != name.Split('.')[0]) continue;
                int rank = Array.IndexOf(activeVariants, parts[1]);
                if (rank < 0) rank = NotActive;
                if (rank < bestRank) (chosenName, bestRank) = (candidate, rank);
            }
        }
        if (bestRank == NotActive)
            Snitch.LogWarning($"Ambigious asset bundle variant chosen because there was no matching active variant: {chosenName}");
        return chosenName ?? name;
    }

    /// <summary>Returns the bundles that have to be loaded together with this one.</summary>
    public string[] DependenciesOf(string name)
    {
        if (GetWebOrElseBuiltInHash(name, out _) is not { } info) return [];
        var manifest = info.IsBuiltIn ? builtInBundleManifest! : m_AssetBundleManifest;
        return [.. manifest.GetAllDependencies(name).Select(RemapVariantName)];
    }

    public long SizeOnHost(string name) => m_AssetBundleManifest.GetSize(name);
}

namespace Vell.Framework.AssetBundles;

/// <summary>The version of a bundle to use.</summary>
readonly record struct BundleInfo(string AssetBundleName, BundleHash Hash, bool IsBuiltIn);

/// <summary>All bundles of the content host and of the program, and which of them to use.</summary>
/// <param name="builtInBundleManifest">Null when the program came without any.</param>
/// <param name="activeVariants">The most wanted first.</param>
sealed class AvailableBundles(AssetBundleManifest m_AssetBundleManifest, AssetBundleManifest? builtInBundleManifest, string[] activeVariants)
{
    /// <summary>The host's version, unless the program came with the same one or only the program has it.</summary>
    /// <param name="bustedLocalHash">That of a built-in version that is out of date.</param>
    public BundleInfo? GetWebOrElseBuiltInHash(string name, out BundleHash bustedLocalHash)
    {
        var web = m_AssetBundleManifest.GetAssetBundleHash(name);
        var builtIn = builtInBundleManifest?.GetAssetBundleHash(name) ?? default;
        bustedLocalHash = web.IsValid && web != builtIn ? builtIn : default;
        if (builtIn.IsValid && (web == builtIn || !web.IsValid)) return new(name, builtIn, IsBuiltIn: true);
        return web.IsValid ? new(name, web, IsBuiltIn: false) : null;
    }

    /// <summary>The variant of the bundle that is most wanted; a name without variants stays as it is.</summary>
    public string RemapVariantName(string name)
    {
        const int NotActive = int.MaxValue - 1;
        string? chosen = null;
        int best = int.MaxValue;
        foreach (var manifest in new[] { m_AssetBundleManifest, builtInBundleManifest })
        {
            foreach (string candidate in manifest?.AllAssetBundlesWithVariant ?? [])
            {
                string[] parts = candidate.Split('.');
                if (parts[0] != name.Split('.')[0]) continue;
                int rank = Array.IndexOf(activeVariants, parts[1]);
                if (rank < 0) rank = NotActive;
                if (rank < best) (chosen, best) = (candidate, rank);
            }
        }
        if (best == NotActive)
            Snitch.LogWarning($"Ambigious asset bundle variant chosen because there was no matching active variant: {chosen}");
        return chosen ?? name;
    }

    /// <summary>What else has to be loaded for it.</summary>
    public string[] DependenciesOf(string name)
    {
        if (GetWebOrElseBuiltInHash(name, out _) is not { } info) return [];
        var manifest = info.IsBuiltIn ? builtInBundleManifest! : m_AssetBundleManifest;
        return [.. manifest.GetAllDependencies(name).Select(RemapVariantName)];
    }

    public long SizeOnHost(string name) => m_AssetBundleManifest.GetSize(name);
}

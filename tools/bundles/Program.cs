using Vell.Engine;
using Vell.Framework.AssetBundles;

// Packs the bundles of live content for a content host or for shipping with the program. Each folder of content/LiveOps is a bundle.
//   dotnet run -- FOLDER                 all bundles except archived ones; their list is named "bundles"
//   dotnet run -- --built-in FOLDER      only the bundles that come with the program; their list is named after the folder
//   dotnet run -- FOLDER Gifts Summer    only the named bundles
// A host serves FOLDER as <content address>/<version>/<platform>/bundles/.
var options = args.ToList();
bool isBuiltIn = options.Remove("--built-in");
if (options.Count == 0 || options[0].StartsWith('-'))
{
    Console.Error.WriteLine("usage: dotnet run -- [--built-in] FOLDER [BUNDLE ...]");
    return 2;
}
string folder = Path.GetFullPath(options[0]);
var requestedNames = options.Skip(1).Select(word => word.ToLowerInvariant()).ToArray();

using var world = new World();
try
{
    var bundles = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject().AssetBundles
        .Where(bundle => bundle.Config.IncludeState != AssetBundleIncludeState.Archived)
        .Where(bundle => !isBuiltIn || bundle.Config.CacheToBuiltInContent)
        .Where(bundle => requestedNames.Length == 0 || requestedNames.Contains(bundle.AssetBundleName)).ToList();
    if (requestedNames.Except(bundles.Select(bundle => bundle.AssetBundleName)).FirstOrDefault() is { } missing)
        throw new AuthoringException($"there is no bundle '{missing}' to pack");
    string list = isBuiltIn ? Path.GetFileName(folder) : LiveAssetBundleHelper.GetBundlesFolderName();
    var manifest = new AssetBundlePacker(world.Resources).Pack(bundles, folder, list);
    foreach (var bundle in bundles)
    {
        string description = string.Join(", ", bundle.Config.BundleDescriptors.Prepend(bundle.Config.VisualizedNameOverride));
        foreach (string name in bundle.Variants.Select(static variant => variant.AssetBundleName).Prepend(bundle.AssetBundleName))
            Console.WriteLine($"{manifest.GetSize(name),10:N0}  {manifest.GetAssetBundleHash(name)}  {name,-32}  {description}");
    }
    return 0;
}
catch (AuthoringException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

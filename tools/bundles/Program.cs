using Vell.Engine;
using Vell.Framework.AssetBundles;

// Packs the bundles of live content, each folder of content/LiveOps one, for a content host or for shipping with the program.
//   dotnet run -- FOLDER                 all but the archived, with the list named "bundles"
//   dotnet run -- --built-in FOLDER      only those that come with the program; the list is named like the folder
//   dotnet run -- FOLDER Gifts Summer    only these
// A host serves FOLDER as <content address>/<version>/<platform>/bundles/.
var words = args.ToList();
bool isBuiltIn = words.Remove("--built-in");
if (words.Count == 0 || words[0].StartsWith('-'))
{
    Console.Error.WriteLine("usage: dotnet run -- [--built-in] FOLDER [BUNDLE ...]");
    return 2;
}
string folder = Path.GetFullPath(words[0]);
var wanted = words.Skip(1).Select(word => word.ToLowerInvariant()).ToArray();

using var world = new World();
try
{
    var bundles = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject().AssetBundles
        .Where(bundle => bundle.Config.IncludeState != AssetBundleIncludeState.Archived)
        .Where(bundle => !isBuiltIn || bundle.Config.CacheToBuiltInContent)
        .Where(bundle => wanted.Length == 0 || wanted.Contains(bundle.AssetBundleName)).ToList();
    if (wanted.Except(bundles.Select(bundle => bundle.AssetBundleName)).FirstOrDefault() is { } missing)
        throw new AuthoringException($"there is no bundle '{missing}' to pack");
    string list = isBuiltIn ? Path.GetFileName(folder) : LiveAssetBundleHelper.GetBundlesFolderName();
    var manifest = new AssetBundlePacker(world.Resources).Pack(bundles, folder, list);
    foreach (var bundle in bundles)
    {
        string about = string.Join(", ", bundle.Config.BundleDescriptors.Prepend(bundle.Config.VisualizedNameOverride));
        foreach (string name in bundle.Variants.Select(static variant => variant.AssetBundleName).Prepend(bundle.AssetBundleName))
            Console.WriteLine($"{manifest.GetSize(name),10:N0}  {manifest.GetAssetBundleHash(name)}  {name,-32}  {about}");
    }
    return 0;
}
catch (AuthoringException slip)
{
    Console.Error.WriteLine(slip.Message);
    return 1;
}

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
    if (options.Count == 0) Console.Error.WriteLine("TARGET_FOLDER is missing\n");
    Console.Error.WriteLine("""
        Usage: dotnet run --project tools/bundles -- [--built-in] TARGET_FOLDER [BUNDLE ...]
        Packs all bundles of content/LiveOps, or the named ones, into the target folder.
        --built-in   pack only those that come with the program
        """);
    return 2;
}
string folder = Path.GetFullPath(options[0]);
if ($"{folder}/".Replace('\\', '/').StartsWith($"{ContentFolder.Find()}/".Replace('\\', '/'), StringComparison.OrdinalIgnoreCase))
{
    Console.Error.WriteLine($"Can't pack into {folder}, which belongs to the sources: choose a target folder outside of 'content'");
    return 2;
}
var requestedNames = options.Skip(1).Select(word => word.ToLowerInvariant()).ToArray();

using var world = new World();
world.Log.OnEntry += static entry => Console.Error.WriteLine(entry.Text);
try
{
    var bundles = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject().AssetBundles
        .Where(bundle => bundle.Config.IncludeState != AssetBundleIncludeState.Archived)
        .Where(bundle => !isBuiltIn || bundle.Config.CacheToBuiltInContent).ToList();
    var names = bundles.Select(bundle => bundle.AssetBundleName);
    if (requestedNames.Except(names).FirstOrDefault() is { } unknownName)
        throw new AuthoringException($"Unknown bundle '{unknownName}': valid are {string.Join(", ", names)}");
    if (requestedNames.Length > 0) bundles.RemoveAll(bundle => !requestedNames.Contains(bundle.AssetBundleName));
    string list = isBuiltIn ? Path.GetFileName(folder) : LiveAssetBundleHelper.GetBundlesFolderName();
    var manifest = new AssetBundlePacker(world.Resources).Pack(bundles, folder, list);
    Console.WriteLine($"Packed into {folder}:\n{"bytes",10}  {"hash",-32}  {"bundle",-32}  description");
    foreach (var bundle in bundles)
    {
        string description = string.Join(", ", bundle.Config.BundleDescriptors.Prepend(bundle.Config.VisualizedNameOverride));
        foreach (string name in bundle.Variants.Select(static variant => variant.AssetBundleName).Prepend(bundle.AssetBundleName))
            Console.WriteLine($"{manifest.GetSize(name),10:N0}  {manifest.GetAssetBundleHash(name)}  {name,-32}  {description}");
    }
    return 0;
}
catch (Exception error) when (error is AuthoringException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}

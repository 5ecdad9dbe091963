/*
 * Runs the whole content of the game through a World and fails if a file can't be loaded, is
 * overlooked because of its spelling, lacks a required value or can't be packed. Each test makes
 * its own World and disposes it, so the tests share no state and may run in any order. Mistakes
 * are gathered as texts and handed to ReferenceTests.AssertNone, which drops duplicates and fails
 * with the rest, one per line, so a single run shows them together.
 */
using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Vell.Tests.Authored;

public class ContentTests
{
    [Fact]
    public void Every_content_file_loads_and_every_template_can_be_instantiated()
    {
        using var world = new World();
        var errors = new List<string>();
        // Without this, a World that finds no content would pass, because the loop would have
        // nothing to do.
        Assert.NotEmpty(world.Resources.Paths);
        foreach (string path in world.Resources.Paths)
        {
            try
            {
                object? content = world.Resources.TryLoad<object>(path);
                if (content is Template template) Copier.Copy(template.Root);
                else if (content == null && path.Split('/')[0] is "ScriptableObjects" or "Templates" or "Prefabs") errors.Add($"{path}.json: \"type\" is missing");
            }
            catch (Exception error)
            {
                errors.Add(error.Message);
            }
        }
        ReferenceTests.AssertNone(errors);
    }

    /// <summary>Files that aren't content, such as remarks and backups, are allowed.</summary>
    [Fact]
    public void No_file_is_ignored_because_of_its_name_or_folder()
    {
        using var world = new World();
        ReferenceTests.AssertNone(world.Resources.FilesBelow("").Select(static file => (File: file, Mistake: FindMistake(file))).Where(static entry => entry.Mistake != null)
            .Select(static entry => $"{entry.File}: is ignored{entry.Mistake}"));

        static string? FindMistake(string file)
        {
            // The pattern fits exactly three segments, so a file lying directly in BaseTork is
            // reported, while BaseTork/Production/X.json has four and passes.
            if (file.Split('/') is ["ScriptableObjects", "BaseTork" or "BaseCharacter" or "BaseLoot" or "BaseSet", _]) return " by the game for players: it must be in the folder 'Production'";
            // Finds ".JSON" and ".json.txt".
            var end = Regex.Match(file, @"\.(json|svg|ogg|xml)(\.txt)?$", RegexOptions.IgnoreCase);
            string extension = $".{end.Groups[1].Value.ToLowerInvariant()}";
            // For "a.JSON" the match ".JSON" differs from the lower-case ".json", and for
            // "a.json.txt" the match is ".json.txt", so both are reported. "notes.txt" doesn't
            // match at all and is allowed.
            return !end.Success || end.Value == extension ? null : $": its name must end in {extension}";
        }
    }

    /// <summary>The game would fail with a NullReferenceException, which names neither the file nor the field.</summary>
    [Fact]
    public void No_asset_lacks_a_value_that_its_class_requires()
    {
        using var world = new World();
        var nullability = new NullabilityInfoContext();
        ReferenceTests.AssertNone(world.Resources.LoadAll<Asset>().SelectMany(asset => FindMissing(asset).Select(field => $"{asset}.json: {field} is missing")));

        // Includes the values of plain data objects and lists, but not those of other assets, which are checked themselves.
        IEnumerable<string> FindMissing(object owner)
        {
            foreach (var member in owner.GetType().GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            {
                // Public fields count as they are; properties and non-public fields count only if
                // they carry the attribute.
                if (!member.IsDefined(typeof(AuthoredAttribute)) && member is not FieldInfo { IsPublic: true }) continue;
                var (value, info) = member is PropertyInfo property ? (property.GetValue(owner), nullability.Create(property))
                    : (((FieldInfo)member).GetValue(owner), nullability.Create((FieldInfo)member));
                // Types compiled without nullable annotations have the state Unknown, so their
                // null values aren't reported.
                if (value == null && info.ReadState == NullabilityState.NotNull) yield return member.Name;
                // A single value is wrapped in an array to share the loop with lists. Structs
                // aren't entered. The path has no index, so two items of a list "rewards" that
                // lack "icon" both give "rewards.icon".
                foreach (object? item in value as IEnumerable ?? new[] { value })
                    if (item is not (null or Asset or Component) && item.GetType() is { IsClass: true } type && type.Assembly != typeof(Asset).Assembly)
                        foreach (string field in FindMissing(item)) yield return $"{member.Name}.{field}";
            }
        }
    }

    [Fact]
    public void Every_folder_of_live_content_can_be_packed_into_a_bundle_without_a_warning()
    {
        using var world = new World();
        var warnings = new List<string>();
        // Must be attached before the bundles are collected and packed, or their entries would be
        // missed. Any entry counts, whatever it says.
        world.Log.OnEntry += entry => warnings.Add(entry.Text);
        var project = new ContentAssetBundleCollector(world.Resources).CollectAllAssetBundlesInProject();
        var manifest = new AssetBundlePacker(world.Resources).Pack(project.AssetBundles, Path.Combine(world.Device.DataFolder, "bundles"), "bundles");
        Assert.All(project.AssetBundles, bundle => Assert.True(manifest.GetSize(bundle.AssetBundleName) > 0));
        ReferenceTests.AssertNone(warnings);
    }
}

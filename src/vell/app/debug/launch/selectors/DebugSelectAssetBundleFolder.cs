namespace Vell.App.Debug;

/// <summary>Chooses the version whose live content is downloaded, from a list or by typing its name.</summary>
public sealed class DebugSelectAssetBundleFolder : Component
{
    const string Key = "debug_bundle_folder_tag";

    [Authored] public DropDown list = null!;
    [Authored] public TextField text = null!;

    /// <summary>The chosen version. Its content is in a folder of the same name on the server.</summary>
    public string VersionContainer { get; private set; } = new CVXAssetBundleVersionContainerProvider().AssetBundleVersionContainer;

    protected override void Created()
    {
        list.Add(VersionContainer);
        if (DebugSelectSaveHelper.TryRetrieveDebugSavedStringForKey(Key, out string stored))
        {
            if (!stored.Equals(VersionContainer, StringComparison.OrdinalIgnoreCase)) list.Add(stored);
            VersionContainer = stored;
            list.SelectedIndex = list.Options.Count - 1;
        }
        text.Text = VersionContainer;
        list.OnChanged += index => text.Text = StoreVersion(list.Options[index].Text);
        text.OnEndEdit += typed => StoreVersion(typed);
    }

    string StoreVersion(string version)
    {
        World.Log.Write("Setting Asset Bundle Version Container: " + version);
        DebugSelectSaveHelper.SaveDebugStringForKey(Key, version);
        return VersionContainer = version;
    }
}

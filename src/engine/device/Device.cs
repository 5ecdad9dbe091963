using System.Globalization;
using System.Net.NetworkInformation;

namespace Vell.Engine;

/// <summary>The device that a world runs on, and its storage.</summary>
public sealed class Device : IDisposable
{
    const string IdKey = "device_id";

    readonly string? givenFolder;
    string? folder;

    /// <summary>Creates a device. Without a folder, everything is stored in a new temporary one, which is deleted with the world.</summary>
    public Device(string? dataFolder = null) => givenFolder = dataFolder;

    /// <summary>The default folder for players' files on this system.</summary>
    public static string UsualDataFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vell");

    /// <summary>Returns why nothing can be stored in a folder; null if it can.</summary>
    public static string? GetWriteError(string folder)
    {
        if (File.Exists(folder)) return "it is a file, not a folder";
        try
        {
            string testFile = Path.Combine(Directory.CreateDirectory(folder).FullName, "trial-" + Guid.NewGuid().ToString("N"));
            File.WriteAllText(testFile, "");
            File.Delete(testFile);
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            return "access denied. Does the folder belong to another user?";
        }
        catch (IOException error)
        {
            return error.Message;
        }
    }

    /// <summary>
    /// Returns why saved data in a folder can't be read; null if it can. Files that were created by a run with sudo belong to root, for example.
    /// </summary>
    public static string? GetReadError(string folder)
    {
        try
        {
            foreach (string file in Directory.GetFiles(folder, "save.*")) File.OpenHandle(file, share: FileShare.ReadWrite | FileShare.Delete).Dispose();
        }
        catch (UnauthorizedAccessException error)
        {
            return error.Message;
        }
        catch (IOException)
        {
            // The file is only in use for a moment; the code that reads it later waits for that.
        }
        return null;
    }

    public PlatformSettings Platform { get => field ??= PlatformSettings.Load(); set; }

    /// <summary>The folder that contains everything that a run stores.</summary>
    public string DataFolder => folder ??= givenFolder == null
        ? Directory.CreateTempSubdirectory("vell-").FullName
        : Directory.CreateDirectory(givenFolder).FullName;

    public Preferences Preferences => field ??= new(Path.Combine(DataFolder, "preferences.json"));

    /// <summary>Raised when the game wants to open a web page outside of itself.</summary>
    public event Action<Uri>? OnPageOpened;

    /// <summary>Raised when the game copies a text to the clipboard.</summary>
    public event Action<string>? OnTextCopied;

    /// <summary>A random ID, which is created on first use and stored with the data, so that it tells nothing about the machine.</summary>
    public string Id
    {
        get
        {
            if (Preferences.Get(IdKey) is { Length: > 0 } storedId) return storedId;
            string newId = Guid.NewGuid().ToString("N");
            Preferences.Set(IdKey, newId);
            return newId;
        }
    }

    /// <summary>The language that the system is set to.</summary>
    public static DeviceLanguage CurrentLanguage => PlatformSettings.Current.language ?? DeviceLanguages.Current;

    /// <summary>A country code of two letters, like "CA". Empty if the system names no country.</summary>
    public static string CurrentRegion => PlatformSettings.Current.region ?? (CultureInfo.CurrentCulture.IsNeutralCulture || CultureInfo.CurrentCulture.Name.Length == 0
        ? "" : RegionInfo.CurrentRegion.TwoLetterISORegionName);

    /// <summary>The memory that programs may use.</summary>
    public static float SystemMemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024f * 1024);

    /// <summary>Whether a mobile network is the device's only connection.</summary>
    public bool UsesMobileNetwork => Platform.usesMobileNetwork ?? Array.FindAll(NetworkInterface.GetAllNetworkInterfaces(), static adapter =>
        adapter.OperationalStatus == OperationalStatus.Up && adapter.NetworkInterfaceType != NetworkInterfaceType.Loopback) is { Length: > 0 } adapters
        && Array.TrueForAll(adapters, static adapter => adapter.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2);

    /// <summary>Opens a web page. Ignores addresses that aren't http or https, because the system would also start programs.</summary>
    public void OpenPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "https" or "http") OnPageOpened?.Invoke(page);
    }

    public void CopyText(string text) => OnTextCopied?.Invoke(text);

    public void Dispose()
    {
        if (givenFolder != null || folder == null) return;
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // Some file is still in use. The system clears its temporary files itself.
        }
    }
}

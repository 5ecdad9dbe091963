using System.Globalization;
using System.Net.NetworkInformation;

namespace Vell.Engine;

/// <summary>What a world knows about where it runs, and where it stores things.</summary>
public sealed class Device : IDisposable
{
    const string IdKey = "device_id";

    readonly string? givenFolder;
    string? folder;

    /// <summary>Without a folder everything stored goes to a fresh one that is gone with the world.</summary>
    public Device(string? dataFolder = null) => givenFolder = dataFolder;

    /// <summary>Where players' files belong on this system.</summary>
    public static string UsualDataFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vell");

    /// <summary>Why nothing can be stored there; null when it can.</summary>
    public static string? GetWriteError(string folder)
    {
        try
        {
            string trial = Path.Combine(Directory.CreateDirectory(folder).FullName, "trial-" + Guid.NewGuid().ToString("N"));
            File.WriteAllText(trial, "");
            File.Delete(trial);
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return error.Message;
        }
    }

    /// <summary>The reason why saved data in the folder can't be read; null if it can. After a start with sudo it belongs to root.</summary>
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
            // In use for a moment: reading it later waits for that.
        }
        return null;
    }

    public PlatformSettings Platform { get => field ??= PlatformSettings.Load(); set; }

    /// <summary>Everything that a run stores lies below it.</summary>
    public string DataFolder => folder ??= givenFolder == null
        ? Directory.CreateTempSubdirectory("vell-").FullName
        : Directory.CreateDirectory(givenFolder).FullName;

    public Preferences Preferences => field ??= new(Path.Combine(DataFolder, "preferences.json"));

    /// <summary>The game wants to show a web page outside of itself.</summary>
    public event Action<Uri>? OnPageOpened;

    /// <summary>The player wants to paste this text elsewhere.</summary>
    public event Action<string>? OnTextCopied;

    /// <summary>Drawn at random when first asked for and kept with the data, so it tells nothing about the machine.</summary>
    public string Id
    {
        get
        {
            if (Preferences.Get(IdKey) is { Length: > 0 } known) return known;
            string drawn = Guid.NewGuid().ToString("N");
            Preferences.Set(IdKey, drawn);
            return drawn;
        }
    }

    /// <summary>What the system is set to.</summary>
    public static DeviceLanguage CurrentLanguage => PlatformSettings.Current.language ?? DeviceLanguages.Current;

    /// <summary>Two letters, like "CA"; empty when the system names no country.</summary>
    public static string CurrentRegion => PlatformSettings.Current.region ?? (CultureInfo.CurrentCulture.IsNeutralCulture || CultureInfo.CurrentCulture.Name.Length == 0
        ? "" : RegionInfo.CurrentRegion.TwoLetterISORegionName);

    /// <summary>As much as programs may have of it.</summary>
    public static float SystemMemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / (1024f * 1024);

    /// <summary>Only then: who has another way, too, uses that.</summary>
    public bool UsesMobileNetwork => Platform.usesMobileNetwork ?? Array.FindAll(NetworkInterface.GetAllNetworkInterfaces(), static way =>
        way.OperationalStatus == OperationalStatus.Up && way.NetworkInterfaceType != NetworkInterfaceType.Loopback) is { Length: > 0 } ways
        && Array.TrueForAll(ways, static way => way.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2);

    /// <summary>Does nothing for what is no web address: the system would also start programs.</summary>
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
            // Somebody still writes; the system clears its temporary files.
        }
    }
}

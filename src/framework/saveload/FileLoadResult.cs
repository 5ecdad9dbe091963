namespace Vell.Framework.SaveLoad;

public enum FileLoadResult
{
    Success,
    FileNotFound,
    FileCorrupt,

    /// <summary>The file is there and may be whole, but another program or the system keeps it from being opened.</summary>
    FileUnavailable,
}

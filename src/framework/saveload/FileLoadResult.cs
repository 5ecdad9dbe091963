namespace Vell.Framework.SaveLoad;

public enum FileLoadResult
{
    Success,
    FileNotFound,
    FileCorrupt,
}

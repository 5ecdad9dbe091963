using System.Diagnostics;

namespace Vell.Framework.SaveLoad;

static class SaveTiming
{
    /// <summary>Logs how long something took since the given time stamp.</summary>
    public static void Log(string operation, long start) =>
        Snitch.Log(() => $@"<color=red>{operation} {Stopwatch.GetElapsedTime(start):hh\:mm\:ss\.fff}</color>");
}

using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>The memory that native libraries take from the system, pictures above all.</summary>
static partial class SystemHeap
{
    const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8;

    /// <summary>
    /// Linux's allocator soon keeps everything that was ever freed, in pieces too small for the next picture: after ten battles that is 80 MB.
    /// With fixed limits each large block goes back to the system at once.
    /// </summary>
    public static void LimitRetainedMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetLimit(TrimThreshold, 4 << 20);
            SetLimit(MapThreshold, 256 << 10);
            SetLimit(MostArenas, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which does without these limits.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetLimit(int limit, int value);
}

using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>Settings for the memory that native libraries allocate from the system, mostly for images.</summary>
static partial class SystemHeap
{
    // The numbers by which the C library knows its settings.
    const int TrimThreshold = -1, MapThreshold = -3, MaxArenas = -8;

    /// <summary>
    /// Makes Linux return freed memory to the system. Its allocator soon keeps everything that was ever freed, in pieces too small for the
    /// next image: after ten battles that is 80 MB. With fixed limits, each large block is returned at once.
    /// </summary>
    public static void LimitRetainedMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            SetLimit(TrimThreshold, 4 << 20);
            SetLimit(MapThreshold, 256 << 10);
            SetLimit(MaxArenas, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which does without these limits.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetLimit(int limit, int value);
}

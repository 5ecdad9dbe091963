namespace Vell.Engine.Testing;

public static class Memory
{
    /// <summary>Returns how many bytes the action allocates once it is warmed up. Runs it up to three times, because the runtime itself allocates now and then.</summary>
    public static long AllocatedBy(Action action)
    {
        long allocated = 1;
        for (int attempt = 0; attempt < 3 && allocated > 0; attempt++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return allocated;
    }
}

namespace Vell.Engine.Testing;

public static class Memory
{
    /// <summary>Bytes that it takes once it is warm. On a busy machine the runtime itself takes some now and then, but not three times in a row.</summary>
    public static long AllocatedBy(Action act)
    {
        long needed = 1;
        for (int round = 0; round < 3 && needed > 0; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            needed = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return needed;
    }
}

namespace Vell.Engine;

/// <summary>
/// The sound output of a world, on a thread of its own. Without a device, or while it is unplugged, the world is silent, but its sounds
/// still end in time.
/// </summary>
public sealed class SoundOutput : IDisposable
{
    static readonly TimeSpan FeedInterval = TimeSpan.FromMilliseconds(3), RetryInterval = TimeSpan.FromSeconds(3);

    readonly World world;
    readonly Thread thread;
    readonly ManualResetEventSlim stopping = new();

    public SoundOutput(World world)
    {
        this.world = world;
        thread = new(Run) { Name = "Sound output", IsBackground = true, Priority = ThreadPriority.Highest };
        thread.Start();
    }

    /// <summary>Ends the output. Call this before the world is disposed of.</summary>
    public void Dispose()
    {
        stopping.Set();
        thread.Join();
        stopping.Dispose();
    }

    void Run()
    {
        try
        {
            bool hasSearched = false;
            do
            {
                // Searches again and again, because headphones may be plugged in at any time.
                using var device = SoundDevice.Open();
                if (device is not null) PlayOn(device);
                else if (!hasSearched) Warn("No sound device was found: the game is silent");
                hasSearched = true;
            }
            while (!stopping.Wait(RetryInterval));
        }
        catch (Exception error)
        {
            Warn($"Sound output failed, the game is silent: {error.Message}");
        }
    }

    void PlayOn(SoundDevice device)
    {
        world.Sound.DecodeInBackground();
        world.Sound.AdvancesWithFrames = false;
        try
        {
            while (device.IsConnected && !stopping.Wait(FeedInterval)) device.Feed(world.Sound);
        }
        finally
        {
            world.Sound.AdvancesWithFrames = true;
        }
    }

    void Warn(string text) => world.Post(() => world.Log.Warning(text));
}

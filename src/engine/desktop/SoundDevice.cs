using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>The system's sound output, as a queue of sample blocks. Belongs to the thread that opened it.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>The number of audio frames in a block, each with a left and a right sample.</summary>
    const int BlockFrames = 512;
    const int MaxBlocks = 8;

    static volatile bool hasNewDefault;

    readonly nint device, context;
    readonly uint source;
    readonly uint[] buffers = new uint[MaxBlocks];
    readonly float[] samples = new float[BlockFrames * 2];
    readonly short[] rounded = new short[BlockFrames * 2];

    /// <summary>The number of buffers that aren't queued. They come first in the array.</summary>
    int freeCount = MaxBlocks;
    bool hasPlayed;

    // How many blocks to keep in the queue. Three are 35 ms; each time that the queue has run empty, one is added.
    int targetBlocks = 3;

    SoundDevice(nint device, nint context)
    {
        this.device = device;
        this.context = context;
        OpenAL.SetThreadContext(context);
        fixed (uint* first = &source) OpenAL.GenSources(1, first);
        // Keeps left and right as they were mixed. Otherwise, the library imitates distant speakers on headphones, and uses all speakers of a
        // surround system.
        OpenAL.SetSourceValue(source, OpenAL.DirectChannels, 1);
        fixed (uint* first = buffers) OpenAL.GenBuffers(MaxBlocks, first);
    }

    public bool IsConnected
    {
        get
        {
            int connected = 1;
            OpenAL.GetDeviceValues(device, OpenAL.Connected, 1, &connected);
            return connected != 0;
        }
    }

    /// <summary>Opens the default device. Null if the machine has none that works.</summary>
    public static SoundDevice? Open()
    {
        hasNewDefault = false;
        nint device = OpenAL.OpenDevice(null);
        if (device == 0)
        {
            SuppressSystemErrors();
            return null;
        }
        int* attributes = stackalloc[] { OpenAL.Frequency, Sound.SampleRate, 0 };
        nint context = OpenAL.CreateContext(device, attributes);
        if (context != 0)
        {
            WatchDefault();
            return new(device, context);
        }
        OpenAL.CloseDevice(device);
        return null;
    }

    /// <summary>Mixes as many samples as have been played since the last call.</summary>
    public void Feed(Sound sound)
    {
        if (hasNewDefault) FollowDefault();
        TakeBackPlayed();
        while (MaxBlocks - freeCount < targetBlocks) QueueBlock(sound);

        int state;
        OpenAL.GetSourceValue(source, OpenAL.SourceState, &state);
        if (state == OpenAL.Playing) return;
        OpenAL.Play(source);
        if (hasPlayed) targetBlocks = Math.Min(targetBlocks + 1, MaxBlocks);
        hasPlayed = true;
    }

    public void Dispose()
    {
        // Closing the device frees its buffers.
        fixed (uint* first = &source) OpenAL.DeleteSources(1, first);
        OpenAL.SetThreadContext(0);
        OpenAL.DestroyContext(context);
        OpenAL.CloseDevice(device);
    }

    /// <summary>
    /// Watches for a new default device. Some systems keep playing on the old one when the player connects headphones or chooses other
    /// speakers.
    /// </summary>
    static void WatchDefault()
    {
        var setCallback = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, nint, nint, void>, nint, void>)
            OpenAL.Find(0, "alcEventCallbackSOFT");
        var enableEvents = (delegate* unmanaged[Cdecl]<int, int*, byte, byte>)OpenAL.Find(0, "alcEventControlSOFT");
        if (setCallback == null || enableEvents == null) return;
        setCallback(&DefaultChanged, 0);
        // Turns on one kind of event.
        int change = OpenAL.DefaultDeviceChanged;
        enableEvents(1, &change, 1);
    }

    /// <summary>Called on a thread of the sound library, which doesn't allow any calls from here.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void DefaultChanged(int change, int kind, nint device, int length, nint message, nint user)
    {
        if (kind == OpenAL.PlaybackDevice) hasNewDefault = true;
    }

    /// <summary>Moves to the new default device, with everything that is queued. If the library can't do that, the sound stays where it is.</summary>
    void FollowDefault()
    {
        hasNewDefault = false;
        var reopen = (delegate* unmanaged[Cdecl]<nint, byte*, int*, byte>)OpenAL.Find(device, "alcReopenDeviceSOFT");
        int* attributes = stackalloc[] { OpenAL.Frequency, Sound.SampleRate, 0 };
        if (reopen != null) reopen(device, null, attributes);
    }

    /// <summary>
    /// Stops the sound system on Linux from writing the same errors to the console each time that a device is searched for.
    /// </summary>
    static void SuppressSystemErrors()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint system)
            && NativeLibrary.TryGetExport(system, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint text) { }

    void TakeBackPlayed()
    {
        int playedCount;
        OpenAL.GetSourceValue(source, OpenAL.BuffersProcessed, &playedCount);
        if (playedCount <= 0) return;
        fixed (uint* first = buffers) OpenAL.Unqueue(source, playedCount, first + freeCount);
        freeCount += playedCount;
    }

    void QueueBlock(Sound sound)
    {
        sound.Mix(samples);
        for (int i = 0; i < samples.Length; i++) rounded[i] = (short)MathF.Round(samples[i] * short.MaxValue);
        uint buffer = buffers[--freeCount];
        fixed (short* first = rounded) OpenAL.Fill(buffer, OpenAL.FormatStereo16, first, rounded.Length * sizeof(short), Sound.SampleRate);
        OpenAL.Queue(source, 1, &buffer);
    }
}

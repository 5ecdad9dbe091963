using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>The system's loudspeakers as a queue of sample blocks. Belongs to the thread that opened it.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    const int BlockFrames = 512, MostBlocks = 8;

    static volatile bool hasNewDefault;

    readonly nint device, context;
    readonly uint source;
    readonly uint[] buffers = new uint[MostBlocks];
    readonly float[] samples = new float[BlockFrames * 2];
    readonly short[] rounded = new short[BlockFrames * 2];
    int free = MostBlocks;
    bool hasPlayed;

    // 35 ms; one more after each time that the system came too late.
    int targetBlocks = 3;

    SoundDevice(nint device, nint context)
    {
        this.device = device;
        this.context = context;
        OpenAL.SetThreadContext(context);
        fixed (uint* first = &source) OpenAL.GenSources(1, first);
        fixed (uint* first = buffers) OpenAL.GenBuffers(MostBlocks, first);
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

    /// <summary>None when the machine has no working device.</summary>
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

    /// <summary>Mixes as much as has been played since the last call.</summary>
    public void Feed(Sound sound)
    {
        if (hasNewDefault) FollowDefault();
        TakeBackPlayed();
        while (MostBlocks - free < targetBlocks) QueueBlock(sound);

        int state;
        OpenAL.GetSourceValue(source, OpenAL.SourceState, &state);
        if (state == OpenAL.Playing) return;
        OpenAL.Play(source);
        if (hasPlayed) targetBlocks = Math.Min(targetBlocks + 1, MostBlocks);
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

    /// <summary>Some systems leave the sound where it began when the player connects headphones or chooses other loudspeakers.</summary>
    static void WatchDefault()
    {
        var watch = (delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<int, int, nint, int, nint, nint, void>, nint, void>)
            OpenAL.Find(0, "alcEventCallbackSOFT");
        var choose = (delegate* unmanaged[Cdecl]<int, int*, byte, byte>)OpenAL.Find(0, "alcEventControlSOFT");
        if (watch == null || choose == null) return;
        watch(&DefaultChanged, 0);
        int change = OpenAL.DefaultDeviceChanged;
        choose(1, &change, 1);
    }

    /// <summary>On a thread of the library's, which allows no call of it here.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void DefaultChanged(int change, int kind, nint device, int length, nint message, nint user)
    {
        if (kind == OpenAL.PlaybackDevice) hasNewDefault = true;
    }

    /// <summary>What is queued goes on there. Where it can't, the sound stays.</summary>
    void FollowDefault()
    {
        hasNewDefault = false;
        var reopen = (delegate* unmanaged[Cdecl]<nint, byte*, int*, byte>)OpenAL.Find(device, "alcReopenDeviceSOFT");
        int* attributes = stackalloc[] { OpenAL.Frequency, Sound.SampleRate, 0 };
        if (reopen != null) reopen(device, null, attributes);
    }

    /// <summary>On Linux the sound system would write the same lines to the console each time that somebody looks for a device.</summary>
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
        int played;
        OpenAL.GetSourceValue(source, OpenAL.BuffersProcessed, &played);
        if (played <= 0) return;
        fixed (uint* first = buffers) OpenAL.Unqueue(source, played, first + free);
        free += played;
    }

    void QueueBlock(Sound sound)
    {
        sound.Mix(samples);
        for (int i = 0; i < samples.Length; i++) rounded[i] = (short)MathF.Round(samples[i] * short.MaxValue);
        uint buffer = buffers[--free];
        fixed (short* first = rounded) OpenAL.Fill(buffer, OpenAL.FormatStereo16, first, rounded.Length * sizeof(short), Sound.SampleRate);
        OpenAL.Queue(source, 1, &buffer);
    }
}

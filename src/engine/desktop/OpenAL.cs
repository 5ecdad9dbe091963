/*
 * Declares the calls for streaming 16-bit stereo sound through OpenAL. A device is opened, a
 * context is created on it and made current for the thread, and the source and buffer calls then
 * act on that context. Sound flows in a circle: Fill puts samples into a buffer, Queue appends it
 * to a source, and Unqueue hands it back once played.
 */
using System.Runtime.InteropServices;

namespace Vell.Engine;

/// <summary>The few functions of the system's sound library that are needed to stream samples.</summary>
static unsafe partial class OpenAL
{
    /// <summary>
    /// The runtime looks the library up at the first call, so a missing one throws there and not at
    /// startup.
    /// </summary>
    const string Library = "openal";

    /// <summary>
    /// A source that runs out of queued buffers stops by itself, so a state other than Playing
    /// means it needs Play again.
    /// </summary>
    public const int SourceState = 0x1010, Playing = 0x1012, BuffersProcessed = 0x1016;
    public const int FormatStereo16 = 0x1103, DirectChannels = 0x1033;
    public const int Frequency = 0x1007, Connected = 0x313;
    public const int PlaybackDevice = 0x19D4, DefaultDeviceChanged = 0x19D6;

    /// <summary>
    /// A null name opens the default device; a result of 0 means failure.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "alcOpenDevice")] public static partial nint OpenDevice(byte* name);
    [LibraryImport(Library, EntryPoint = "alcCloseDevice")] public static partial byte CloseDevice(nint device);
    /// <summary>
    /// The attributes are pairs of key and value, ended by a 0.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "alcCreateContext")] public static partial nint CreateContext(nint device, int* attributes);
    [LibraryImport(Library, EntryPoint = "alcDestroyContext")] public static partial void DestroyContext(nint context);

    /// <summary>Sets the context for the calling thread only, so that the rest of the process isn't affected.</summary>
    [LibraryImport(Library, EntryPoint = "alcSetThreadContext")] public static partial byte SetThreadContext(nint context);
    /// <summary>
    /// The size counts ints, not bytes.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "alcGetIntegerv")] public static partial void GetDeviceValues(nint device, int parameter, int size, int* values);

    /// <summary>Returns the address of one of the newer functions, which aren't exported; 0 if the library is too old for it.</summary>
    [LibraryImport(Library, EntryPoint = "alcGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint Find(nint device, string function);

    [LibraryImport(Library, EntryPoint = "alGenSources")] public static partial void GenSources(int count, uint* sources);
    [LibraryImport(Library, EntryPoint = "alDeleteSources")] public static partial void DeleteSources(int count, uint* sources);
    [LibraryImport(Library, EntryPoint = "alGetSourcei")] public static partial void GetSourceValue(uint source, int parameter, int* value);
    [LibraryImport(Library, EntryPoint = "alSourcei")] public static partial void SetSourceValue(uint source, int parameter, int value);
    [LibraryImport(Library, EntryPoint = "alSourcePlay")] public static partial void Play(uint source);
    [LibraryImport(Library, EntryPoint = "alSourceQueueBuffers")] public static partial void Queue(uint source, int count, uint* buffers);
    /// <summary>
    /// Only processed buffers can be removed, so BuffersProcessed limits the count; their names are
    /// written to the array.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "alSourceUnqueueBuffers")] public static partial void Unqueue(uint source, int count, uint* buffers);
    [LibraryImport(Library, EntryPoint = "alGenBuffers")] public static partial void GenBuffers(int count, uint* buffers);
    /// <summary>
    /// The size is in bytes: 1024 stereo frames of 16 bits take 1024 * 2 * 2 = 4096.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "alBufferData")]
    public static partial void Fill(uint buffer, int format, short* samples, int bytes, int rate);
}

using Vell.SoundRenderer;

namespace Vell.Listen;

/// <summary>A stereo WAV file to which samples are written one block after the other.</summary>
sealed class WaveFile : IDisposable
{
    public const int Channels = 2;

    readonly BinaryWriter file;

    public WaveFile(string path)
    {
        file = new(File.Create(path));
        // The size isn't known before the end, when Dispose writes the header again.
        Files.WriteWavHeader(file, Channels, bytes: 0);
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        foreach (float sample in samples) file.Write((short)MathF.Round(sample * short.MaxValue));
    }

    public void Dispose()
    {
        int bytes = (int)file.BaseStream.Length - Files.WavHeaderBytes;
        file.BaseStream.Position = 0;
        Files.WriteWavHeader(file, Channels, bytes);
        file.Dispose();
    }
}

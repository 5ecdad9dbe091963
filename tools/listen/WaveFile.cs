using Vell.Engine;

namespace Vell.Listen;

/// <summary>A stereo sound file that is written while it is heard.</summary>
sealed class WaveFile : IDisposable
{
    const int HeaderBytes = 44, BytesPerFrame = 4;

    readonly BinaryWriter file;

    public WaveFile(string path)
    {
        file = new(File.Create(path));
        WriteHeader(0);
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        foreach (float sample in samples) file.Write((short)MathF.Round(sample * short.MaxValue));
    }

    public void Dispose()
    {
        int bytes = (int)file.BaseStream.Length - HeaderBytes;
        file.BaseStream.Position = 0;
        WriteHeader(bytes);
        file.Dispose();
    }

    void WriteHeader(int bytes)
    {
        file.Write("RIFF"u8);
        file.Write(HeaderBytes - 8 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(Sound.SampleRate);
        file.Write(Sound.SampleRate * BytesPerFrame);
        file.Write((short)BytesPerFrame);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
    }
}

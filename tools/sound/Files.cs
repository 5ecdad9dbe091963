using System.ComponentModel;
using System.Diagnostics;

namespace Vell.SoundRenderer;

public static class Files
{
    public const int WavHeaderBytes = 44;

    public static void Wav(Stream stream, Stereo sound, int channels)
    {
        using var writer = new BinaryWriter(stream);
        WavHeader(writer, channels, sound.Length * channels * 2);
        for (int i = 0; i < sound.Length; i++)
        {
            writer.Write((short)MathF.Round(sound.L[i] * 32767));
            if (channels == 2) writer.Write((short)MathF.Round(sound.R[i] * 32767));
        }
    }

    /// <param name="bytes">The size of the samples that follow.</param>
    public static void WavHeader(BinaryWriter writer, int channels, int bytes)
    {
        writer.Write("RIFF"u8);
        writer.Write(WavHeaderBytes - 8 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(Dsp.Rate);
        writer.Write(Dsp.Rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
    }

    public static bool HasEncoder()
    {
        try
        {
            using var oggenc = Process.Start(new ProcessStartInfo("oggenc", "--version") { RedirectStandardOutput = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    /// <summary>
    /// Encodes with oggenc (package vorbis-tools): exact length to the sample, and a fixed serial number, so that
    /// the same sound gives the same bytes. (Encoders in plain C# were tried; their mono files are broken.)
    /// </summary>
    public static void Ogg(string path, Stereo sound, int channels)
    {
        string quality = channels == 1 ? "3.5" : "3.4"; // about 64 and 112 kbit/s
        string[] arguments = ["-Q", "--serial", "1", "-q", quality, "-o", path, "-"];
        using var oggenc = Process.Start(new ProcessStartInfo("oggenc", arguments) { RedirectStandardInput = true })!;
        Wav(oggenc.StandardInput.BaseStream, sound, channels);
        oggenc.WaitForExit();
        if (oggenc.ExitCode != 0) throw new IOException("oggenc failed on " + path);
    }
}

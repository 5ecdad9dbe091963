using System.ComponentModel;
using System.Diagnostics;

namespace Vell.SoundRenderer;

public static class Files
{
    public const int WavHeaderBytes = 44;

    public static void Wav(Stream stream, Stereo s, int channels)
    {
        using var o = new BinaryWriter(stream);
        WavHeader(o, channels, s.Length * channels * 2);
        for (int i = 0; i < s.Length; i++)
        {
            o.Write((short)MathF.Round(s.L[i] * 32767));
            if (channels == 2) o.Write((short)MathF.Round(s.R[i] * 32767));
        }
    }

    /// <param name="bytes">Of the samples that follow.</param>
    public static void WavHeader(BinaryWriter o, int channels, int bytes)
    {
        o.Write("RIFF"u8);
        o.Write(WavHeaderBytes - 8 + bytes);
        o.Write("WAVEfmt "u8);
        o.Write(16);
        o.Write((short)1);
        o.Write((short)channels);
        o.Write(Dsp.Rate);
        o.Write(Dsp.Rate * channels * 2);
        o.Write((short)(channels * 2));
        o.Write((short)16);
        o.Write("data"u8);
        o.Write(bytes);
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
    public static void Ogg(string path, Stereo s, int channels)
    {
        string quality = channels == 1 ? "3.5" : "3.4"; // about 64 and 112 kbit/s
        string[] arguments = ["-Q", "--serial", "1", "-q", quality, "-o", path, "-"];
        using var oggenc = Process.Start(new ProcessStartInfo("oggenc", arguments) { RedirectStandardInput = true })!;
        Wav(oggenc.StandardInput.BaseStream, s, channels);
        oggenc.WaitForExit();
        if (oggenc.ExitCode != 0) throw new IOException("oggenc failed on " + path);
    }
}

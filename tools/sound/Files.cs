using System.ComponentModel;
using System.Diagnostics;

namespace Vell.SoundRenderer;

/// <summary>Writes sounds to files, with 16 bits per sample.</summary>
public static class Files
{
    const int BytesPerSample = 2;
    public const int WavHeaderBytes = 44;

    public static void WriteWav(Stream stream, Stereo sound, int channels)
    {
        using var writer = new BinaryWriter(stream);
        WriteWavHeader(writer, channels, sound.Length * channels * BytesPerSample);
        for (int i = 0; i < sound.Length; i++)
        {
            writer.Write((short)MathF.Round(sound.Left[i] * short.MaxValue));
            if (channels == 2) writer.Write((short)MathF.Round(sound.Right[i] * short.MaxValue));
        }
    }

    /// <param name="bytes">The size of the samples that follow.</param>
    public static void WriteWavHeader(BinaryWriter writer, int channels, int bytes)
    {
        writer.Write("RIFF"u8);
        writer.Write(WavHeaderBytes - 8 + bytes); // the size of the rest of the file
        writer.Write("WAVEfmt "u8);
        writer.Write(16); // the size of the format
        writer.Write((short)1); // uncompressed
        writer.Write((short)channels);
        writer.Write(Dsp.SampleRate);
        writer.Write(Dsp.SampleRate * channels * BytesPerSample);
        writer.Write((short)(channels * BytesPerSample));
        writer.Write((short)(BytesPerSample * 8));
        writer.Write("data"u8);
        writer.Write(bytes);
    }

    /// <summary>Calls a method with each line of a recipe, without comments and empty lines. Errors name the line.</summary>
    /// <param name="comment">The characters that start a comment.</param>
    public static void ReadRecipe(string path, string comment, Action<string> read)
    {
        int number = 0;
        foreach (string text in File.ReadLines(path))
        {
            number++;
            string line = text.Split(" " + comment)[0].Trim();
            if (line == "" || line.StartsWith(comment)) continue;
            try
            {
                read(line);
            }
            catch (FormatException error)
            {
                throw new FormatException($"line {number}: {error.Message}");
            }
        }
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
    public static void WriteOgg(string path, Stereo sound, int channels)
    {
        string quality = channels == 1 ? "3.5" : "3.4"; // about 64 and 112 kbit/s
        string[] arguments = ["-Q", "--serial", "1", "-q", quality, "-o", path, "-"];
        using var oggenc = Process.Start(new ProcessStartInfo("oggenc", arguments) { RedirectStandardInput = true })!;
        WriteWav(oggenc.StandardInput.BaseStream, sound, channels);
        oggenc.WaitForExit();
        if (oggenc.ExitCode != 0) throw new IOException("oggenc can't write " + path);
    }
}

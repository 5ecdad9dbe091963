namespace Vell.SoundRenderer;

/// <summary>The samples of a rendered sound. It always has two channels, which are equal in a mono sound.</summary>
public sealed class Stereo(int length)
{
    public readonly float[] Left = new float[length], Right = new float[length];
    public int Length => Left.Length;

    /// <summary>Mixes another sound into this one, from a sample on. What lies beyond the start or the end is left out.</summary>
    public void Add(Stereo other, int position, float gain = 1)
    {
        int from = Math.Max(0, -position), to = Math.Min(other.Length, Length - position);
        for (int i = from; i < to; i++)
        {
            Left[position + i] += gain * other.Left[i];
            Right[position + i] += gain * other.Right[i];
        }
    }

    /// <summary>Returns a copy of a part. It is filled with silence if it reaches beyond the end.</summary>
    public Stereo Slice(int start, int count)
    {
        var part = new Stereo(count);
        int available = Math.Min(count, Length - start);
        Array.Copy(Left, start, part.Left, 0, available);
        Array.Copy(Right, start, part.Right, 0, available);
        return part;
    }

    public float Peak()
    {
        float peak = 0;
        for (int i = 0; i < Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(Left[i]), Math.Abs(Right[i])));
        return peak;
    }

    public void Scale(float gain)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
    }
}

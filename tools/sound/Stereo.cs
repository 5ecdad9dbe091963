namespace Vell.SoundRenderer;

/// <summary>The samples of a rendered sound. It always has two channels; mono sounds use the left one.</summary>
public sealed class Stereo(int length)
{
    public readonly float[] L = new float[length], R = new float[length];
    public int Length => L.Length;

    public void Add(Stereo other, int position, float gain = 1)
    {
        int from = Math.Max(0, -position), to = Math.Min(other.Length, Length - position);
        for (int i = from; i < to; i++)
        {
            L[position + i] += gain * other.L[i];
            R[position + i] += gain * other.R[i];
        }
    }

    public Stereo Slice(int start, int count)
    {
        var part = new Stereo(count);
        int available = Math.Min(count, Length - start);
        Array.Copy(L, start, part.L, 0, available);
        Array.Copy(R, start, part.R, 0, available);
        return part;
    }

    public float Peak()
    {
        float peak = 0;
        for (int i = 0; i < Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(L[i]), Math.Abs(R[i])));
        return peak;
    }

    public void Scale(float gain)
    {
        for (int i = 0; i < Length; i++)
        {
            L[i] *= gain;
            R[i] *= gain;
        }
    }
}

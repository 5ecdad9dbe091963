namespace Vell.SoundRenderer;

/// <summary>Samples of a rendered sound: always two channels; mono results use the left one.</summary>
public sealed class Stereo(int length)
{
    public readonly float[] L = new float[length], R = new float[length];
    public int Length => L.Length;

    public void Add(Stereo other, int at, float gain = 1)
    {
        int from = Math.Max(0, -at), to = Math.Min(other.Length, Length - at);
        for (int i = from; i < to; i++)
        {
            L[at + i] += gain * other.L[i];
            R[at + i] += gain * other.R[i];
        }
    }

    public Stereo Slice(int start, int count)
    {
        var part = new Stereo(count);
        int n = Math.Min(count, Length - start);
        Array.Copy(L, start, part.L, 0, n);
        Array.Copy(R, start, part.R, 0, n);
        return part;
    }

    public float Peak()
    {
        float p = 0;
        for (int i = 0; i < Length; i++)
            p = Math.Max(p, Math.Max(Math.Abs(L[i]), Math.Abs(R[i])));
        return p;
    }

    public void Scale(float g)
    {
        for (int i = 0; i < Length; i++)
        {
            L[i] *= g;
            R[i] *= g;
        }
    }
}

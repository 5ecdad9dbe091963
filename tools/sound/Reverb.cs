namespace Vell.SoundRenderer;

/// <summary>Eight delay lines feeding each other, with damping: a small smooth room to a wide hall.</summary>
public sealed class Reverb
{
    static readonly double[] Milliseconds = [29.7, 35.3, 40.1, 44.9, 52.7, 59.3, 66.1, 73.9];
    static readonly double[] DiffuserMs = [4.7, 7.9, 12.1, 16.9];
    readonly float[][] lines = new float[8][], diffusers = new float[4][];
    readonly int[] at = new int[8], diffuserAt = new int[4];
    readonly float[] feedback = new float[8], damp = new float[8], outs = new float[8];
    readonly float damping;
    readonly float[] pre;
    int preAt; long time;

    public Reverb(double size, double seconds, double damping, double preMs = 12)
    {
        this.damping = (float)damping;
        pre = new float[Math.Max(1, (int)(preMs * .001 * Dsp.Rate))];
        for (int i = 0; i < 8; i++)
        {
            int n = (int)(Milliseconds[i] * size * .001 * Dsp.Rate) | 1;
            lines[i] = new float[n + 24];
            feedback[i] = (float)Math.Pow(10, -3.0 * n / Dsp.Rate / seconds);
        }
        for (int i = 0; i < 4; i++)
            diffusers[i] = new float[(int)(DiffuserMs[i] * Math.Min(size, 1.2) * .001 * Dsp.Rate) | 1];
    }

    public void Run(float input, out float left, out float right)
    {
        float x = pre[preAt];
        pre[preAt] = input;
        preAt = (preAt + 1) % pre.Length;
        for (int i = 0; i < 4; i++)
        {
            var d = diffusers[i];
            ref int p = ref diffuserAt[i];
            float old = d[p], v = x - .62f * old;
            x = old + .62f * v;
            d[p] = v;
            p = (p + 1) % d.Length;
        }
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            var line = lines[i];
            // The read point wanders a little, which keeps the tail from ringing.
            float wander = 10 + 9 * Dsp.Sin(time / (double)Dsp.Rate * (.31 + .07 * i) + i * .13);
            double read = at[i] - (line.Length - 22) - wander + 2 * line.Length;
            int r = (int)read;
            float f = (float)(read - r);
            float y = line[r % line.Length] * (1 - f) + line[(r + 1) % line.Length] * f;
            damp[i] += (1 - damping) * (y - damp[i]);
            outs[i] = damp[i] * feedback[i];
            sum += outs[i];
        }
        sum *= .25f;
        for (int i = 0; i < 8; i++)
        {
            lines[i][at[i]] = outs[i] - sum + x * ((i & 1) == 0 ? .35f : -.35f);
            at[i] = (at[i] + 1) % lines[i].Length;
        }
        time++;
        left = outs[0] + outs[2] - outs[5] + outs[7];
        right = outs[1] + outs[3] - outs[4] + outs[6];
    }
}

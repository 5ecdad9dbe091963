namespace Vell.SoundRenderer;

/// <summary>A reverb of eight damped delay lines that feed each other, for anything from a small room to a large hall.</summary>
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
            int length = (int)(Milliseconds[i] * size * .001 * Dsp.Rate) | 1;
            lines[i] = new float[length + 24];
            feedback[i] = (float)Math.Pow(10, -3.0 * length / Dsp.Rate / seconds);
        }
        for (int i = 0; i < 4; i++)
            diffusers[i] = new float[(int)(DiffuserMs[i] * Math.Min(size, 1.2) * .001 * Dsp.Rate) | 1];
    }

    public void Run(float input, out float left, out float right)
    {
        float signal = pre[preAt];
        pre[preAt] = input;
        preAt = (preAt + 1) % pre.Length;
        for (int i = 0; i < 4; i++)
        {
            var diffuser = diffusers[i];
            ref int position = ref diffuserAt[i];
            float old = diffuser[position], diffused = signal - .62f * old;
            signal = old + .62f * diffused;
            diffuser[position] = diffused;
            position = (position + 1) % diffuser.Length;
        }
        float sum = 0;
        for (int i = 0; i < 8; i++)
        {
            var line = lines[i];
            // The read position moves a little, which keeps the tail from ringing.
            float delayOffset = 10 + 9 * Dsp.Sin(time / (double)Dsp.Rate * (.31 + .07 * i) + i * .13);
            double readPosition = at[i] - (line.Length - 22) - delayOffset + 2 * line.Length;
            int index = (int)readPosition;
            float fraction = (float)(readPosition - index);
            float delayed = line[index % line.Length] * (1 - fraction) + line[(index + 1) % line.Length] * fraction;
            damp[i] += (1 - damping) * (delayed - damp[i]);
            outs[i] = damp[i] * feedback[i];
            sum += outs[i];
        }
        sum *= .25f;
        for (int i = 0; i < 8; i++)
        {
            lines[i][at[i]] = outs[i] - sum + signal * ((i & 1) == 0 ? .35f : -.35f);
            at[i] = (at[i] + 1) % lines[i].Length;
        }
        time++;
        left = outs[0] + outs[2] - outs[5] + outs[7];
        right = outs[1] + outs[3] - outs[4] + outs[6];
    }
}

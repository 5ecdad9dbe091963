namespace Vell.SoundRenderer;

/// <summary>A reverb of eight damped delay lines that feed each other, for anything from a small room to a large hall.</summary>
public sealed class Reverb
{
    const int LineCount = 8, DiffuserCount = 4;

    /// <summary>The number of samples by which each delay line is longer than its delay, because its read position moves.</summary>
    const int SpareSamples = 24;

    /// <summary>The delays of a room of size 1. None is a multiple of another, so that their echoes don't coincide.</summary>
    static readonly double[] LineMs = [29.7, 35.3, 40.1, 44.9, 52.7, 59.3, 66.1, 73.9];
    static readonly double[] DiffuserMs = [4.7, 7.9, 12.1, 16.9];

    readonly float[][] lines = new float[LineCount][], diffusers = new float[DiffuserCount][];
    readonly int[] positions = new int[LineCount], diffuserPositions = new int[DiffuserCount];

    /// <summary>For each line: the gain of its feedback, the state of its damping filter, and its last output.</summary>
    readonly float[] feedback = new float[LineCount], filtered = new float[LineCount], outputs = new float[LineCount];
    readonly float damping;

    /// <summary>Delays the whole reverb.</summary>
    readonly float[] preDelay;
    int preDelayPosition;
    long sampleNumber;

    /// <param name="size">The size of the room: about .5 for a small one, 1.25 for a hall.</param>
    /// <param name="seconds">The time in which the reverb fades by 60 dB.</param>
    /// <param name="damping">How much of the high frequencies is lost with each echo, between 0 and 1.</param>
    public Reverb(double size, double seconds, double damping, double preDelayMs = 12)
    {
        this.damping = (float)damping;
        preDelay = new float[Math.Max(1, (int)(preDelayMs * .001 * Dsp.SampleRate))];
        for (int i = 0; i < LineCount; i++)
        {
            // Makes the length odd, for fewer common factors with the others.
            int length = (int)(LineMs[i] * size * .001 * Dsp.SampleRate) | 1;
            lines[i] = new float[length + SpareSamples];
            feedback[i] = (float)Math.Pow(10, -3.0 * length / Dsp.SampleRate / seconds);
        }
        for (int i = 0; i < DiffuserCount; i++)
            diffusers[i] = new float[(int)(DiffuserMs[i] * Math.Min(size, 1.2) * .001 * Dsp.SampleRate) | 1];
    }

    /// <summary>Processes the next sample and returns only its reverb, without the sample itself.</summary>
    public void Run(float input, out float left, out float right)
    {
        float signal = preDelay[preDelayPosition];
        preDelay[preDelayPosition] = input;
        preDelayPosition = (preDelayPosition + 1) % preDelay.Length;
        // Diffusers turn each click into many, so that the first echoes can't be heard one by one.
        for (int i = 0; i < DiffuserCount; i++)
        {
            const float Diffusion = .62f;
            var diffuser = diffusers[i];
            ref int position = ref diffuserPositions[i];
            float delayedSignal = diffuser[position], diffused = signal - Diffusion * delayedSignal;
            signal = delayedSignal + Diffusion * diffused;
            diffuser[position] = diffused;
            position = (position + 1) % diffuser.Length;
        }
        float sum = 0;
        for (int i = 0; i < LineCount; i++)
        {
            var line = lines[i];
            // The delay varies by a few samples, between 1 and 19, which keeps the tail from ringing.
            float delayOffset = 10 + 9 * Dsp.Sin(sampleNumber / (double)Dsp.SampleRate * (.31 + .07 * i) + i * .13);
            int shortestDelay = line.Length - SpareSamples + 2;
            // Whole lengths are added, so that the position is never negative.
            double readPosition = positions[i] - shortestDelay - delayOffset + 2 * line.Length;
            int index = (int)readPosition;
            float fraction = (float)(readPosition - index);
            float delayed = line[index % line.Length] * (1 - fraction) + line[(index + 1) % line.Length] * fraction;
            filtered[i] += (1 - damping) * (delayed - filtered[i]);
            outputs[i] = filtered[i] * feedback[i];
            sum += outputs[i];
        }
        // Each line feeds all others. This factor keeps the total energy the same.
        sum *= 2f / LineCount;
        for (int i = 0; i < LineCount; i++)
        {
            const float InputGain = .35f;
            lines[i][positions[i]] = outputs[i] - sum + signal * (i % 2 == 0 ? InputGain : -InputGain);
            positions[i] = (positions[i] + 1) % lines[i].Length;
        }
        sampleNumber++;
        // Each channel gets other lines, which makes the reverb wide.
        left = outputs[0] + outputs[2] - outputs[5] + outputs[7];
        right = outputs[1] + outputs[3] - outputs[4] + outputs[6];
    }
}

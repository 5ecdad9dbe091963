using System.Globalization;

namespace Vell.SoundRenderer;

/// <summary>A value over time, written "800>200:.1>400:.3": 800, reaching 200 at .1 s and 400 at .3 s.</summary>
public sealed class Curve
{
    readonly double[] times, values;

    /// <summary>Whether the values are frequencies, which are interpolated by ratio. All others are interpolated linearly.</summary>
    readonly bool isFrequency;

    public Curve(string text)
    {
        var parts = text.Split('>');
        times = new double[parts.Length];
        values = new double[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            var pair = parts[i].Split(':');
            values[i] = ParseNumber(pair[0]);
            // Without a time, a value is reached .1 s after the previous one.
            times[i] = pair.Length > 1 ? ParseNumber(pair[1]) : i == 0 ? 0 : times[i - 1] + .1;
        }
        // Recognises frequencies by their values: all other curves fall below the lowest audible frequency at some point.
        const int LowestFrequency = 20;
        isFrequency = values.All(value => value >= LowestFrequency);
    }

    /// <summary>Returns the value at a time in seconds.</summary>
    public double At(double time)
    {
        if (time <= times[0]) return values[0];
        for (int i = 1; i < times.Length; i++)
            if (time < times[i])
            {
                double fraction = (time - times[i - 1]) / (times[i] - times[i - 1]);
                return isFrequency ? values[i - 1] * Math.Pow(values[i] / values[i - 1], fraction) : values[i - 1] + (values[i] - values[i - 1]) * fraction;
            }
        return values[^1];
    }

    public static double ParseNumber(string text) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
        ? number : throw new FormatException($"'{text}' must be a number, such as .5 or -12");
}

namespace Vell.Framework.Presentation;

public static class CurveHelper
{
    const int LargestNumberOfGuesses = 5;

    /// <summary>Estimates the time at which a monotonic curve reaches a value.</summary>
    /// <param name="desiredInputResolution">
    /// Defines when an estimate is accurate enough: when the curve's value there differs from the wanted one by less than this fraction of the
    /// curve's duration.
    /// </param>
    public static float EstimateInputForCurveValue(Curve curve, float curveValue, float desiredInputResolution)
    {
        if (curve.Length == 0) return 0;
        float start = curve.First.Time, end = curve.Last.Time;
        float low = curve.First.Value, height = curve.Last.Value - low;
        if (height == 0) return start;

        float tolerance = (end - start) * desiredInputResolution;
        float target = (curveValue - low) / height;
        float guess = start;
        for (int i = 0; i < LargestNumberOfGuesses; i++)
        {
            float value = curve.Evaluate(guess);
            if (Math.Abs(value - curveValue) < tolerance) return guess;
            // Corrects only half of the error, because the curve may be steeper here than on average.
            guess = Math.Clamp(guess + (end - start) * (target - (value - low) / height) * 0.5f, start, end);
        }
        return guess;
    }
}

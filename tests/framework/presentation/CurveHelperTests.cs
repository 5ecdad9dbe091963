using Vell.Framework.Presentation;

namespace Vell.Framework.Tests.Presentation;

public class CurveHelperTests
{
    /// <summary>
    /// The curve is a line from 0 to the given value. The exact input for half of its height would be 0.5. The estimate starts at 0, and each step
    /// halves the error. It ends after 5 steps, even if it is less accurate than desired: 0.5 - 0.5 / 32.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 0.484375)]
    [InlineData(0, 5, 0)]        // for a flat curve, the estimate is its start
    public void The_input_that_gives_a_value_of_a_curve_is_estimated(float endValue, float value, float expectedInput) =>
        Assert.Equal(expectedInput, CurveHelper.EstimateInputForCurveValue(Curve.Line(0, 0, 1, endValue), value, desiredInputResolution: .001f));
}

using System.Numerics;
using Vell.SoundRenderer;

namespace Vell.Engine.Tests.SoundSystem;

public class SynthTests
{
    [Theory]
    [InlineData("osc")]
    [InlineData("modal")]
    [InlineData("pluck")]
    [InlineData("voice")]
    public void Every_kind_of_layer_plays_high_notes_in_tune(string kind)
    {
        const int A5 = 81;
        var sound = Synth.Render([new Layer(kind + " d=3 s=1")], new Note(A5, Seconds: .5), seed: "", instruments: _ => []);

        // How far the loudest frequency is from the note, in cents. Some kinds are detuned a little, so that they sound livelier.
        int deviation = Enumerable.Range(-50, 101).MaxBy(cents => GetStrength(sound.Left, Dsp.Frequency(A5 + cents / 100.0)));
        Assert.InRange(deviation, -8, 8);
    }

    [Theory]
    [InlineData("osc p=H5")]
    [InlineData("osc step=0,05")]
    [InlineData("osc wave=sawtooth")]
    public void A_value_that_cannot_be_played_is_an_error(string layer) => Assert.Throws<FormatException>(() => new Layer(layer));

    /// <summary>Returns how strongly a sound contains a frequency in Hz.</summary>
    static double GetStrength(float[] samples, double frequency) =>
        samples.Select((sample, i) => Complex.FromPolarCoordinates(sample, 2 * Math.PI * frequency * i / Dsp.SampleRate)).Aggregate(Complex.Add).Magnitude;
}

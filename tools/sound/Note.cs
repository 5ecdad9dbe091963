namespace Vell.SoundRenderer;

/// <summary>What one played note asks of an instrument.</summary>
public readonly record struct Note(double Midi, double Seconds, float Velocity = 1, double From = double.NaN);

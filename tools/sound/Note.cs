namespace Vell.SoundRenderer;

/// <summary>A note for an instrument to play.</summary>
/// <param name="From">The pitch of the previous note, from which a glide starts. NaN if there is none.</param>
public readonly record struct Note(double Midi, double Seconds, float Velocity = 1, double From = double.NaN);

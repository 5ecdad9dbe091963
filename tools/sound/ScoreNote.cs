namespace Vell.SoundRenderer;

/// <summary>A note in a score. Times are in seconds.</summary>
/// <param name="From">The pitch of the previous note, from which a glide starts. NaN if there is none.</param>
public sealed record ScoreNote(double Start, double Length, double Midi, float Velocity, double From);

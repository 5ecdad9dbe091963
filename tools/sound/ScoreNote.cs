namespace Vell.SoundRenderer;

/// <summary>A note in a score. Times are in seconds.</summary>
/// <param name="Midi">The MIDI number of its pitch.</param>
/// <param name="Velocity">How hard the note is struck: 1 is loud, 0 is silent.</param>
/// <param name="GlideFrom">The pitch of the previous note, from which a glide starts. NaN if there is none.</param>
public sealed record ScoreNote(double Start, double Length, double Midi, float Velocity, double GlideFrom);
